import { AppRegistry, Text } from 'react-native';
import { runInPage } from '@/platform/runInPage.web';

AppRegistry.registerComponent('Tavrin', () => () => <Text testID="usable">Olá</Text>);
runInPage('Tavrin', document.getElementById('root'));
