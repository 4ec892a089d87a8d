// The packages of the app's first screen, with nothing of the app: no app that is built on them can start sooner.
import '@expo/vector-icons/MaterialCommunityIcons';
import '@expo/vector-icons/MaterialIcons';
import '@react-native-async-storage/async-storage';
import 'es-toolkit';
import 'expo-asset';
import 'expo-crypto';
import 'react-native-safe-area-context';
import 'react-redux';
import 'redux';
import 'reselect';
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { AppRegistry, Text } from 'react-native';
import { runInPage } from '@/platform/runInPage.web';

const Stack = createNativeStackNavigator();

const Page = () => (
  <NavigationContainer>
    <Stack.Navigator screenOptions={{ headerShown: false }}>
      <Stack.Screen name="word">{() => <Text testID="usable">Olá</Text>}</Stack.Screen>
    </Stack.Navigator>
  </NavigationContainer>
);

AppRegistry.registerComponent('Tavrin', () => Page);
runInPage('Tavrin', document.getElementById('root'));
