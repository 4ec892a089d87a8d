import { AppRegistry, Text } from 'react-native';

AppRegistry.registerComponent('Tavrin', () => () => <Text testID="usable">Olá</Text>);
AppRegistry.runApplication('Tavrin', { rootTag: document.getElementById('root') });
