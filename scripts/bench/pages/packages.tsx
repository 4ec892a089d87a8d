// What the app's first screen is built from, with nothing of the app: the least that any app on these packages costs.
import '@react-navigation/native-stack';
import 'dayjs';
import 'es-toolkit';
import 'react-native-svg';
import 'react-redux';
import 'redux';
import 'reselect';
import { NavigationContainer } from '@react-navigation/native';
import { openDatabaseAsync } from 'expo-sqlite';
import { AppRegistry, Text } from 'react-native';

const Page = () => (
  <NavigationContainer>
    <Text testID="usable">Olá</Text>
  </NavigationContainer>
);

openDatabaseAsync(':memory:').then(() => {
  AppRegistry.registerComponent('Tavrin', () => Page);
  AppRegistry.runApplication('Tavrin', { rootTag: document.getElementById('root') });
});
