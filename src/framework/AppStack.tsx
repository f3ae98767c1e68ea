import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { DefaultTheme, NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { autorun } from 'mobx';
import { useEffect } from 'react';
import { Platform, StatusBar } from 'react-native';
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context';
import { Overlays } from '../platform/overlay';
import { setWindowTitle } from '../platform/windowTitle';
import { Feedback } from './Feedback';
import { currentFrame } from './frame';
import { StackPage, TabPage } from './PageHost';
import { app } from './setup';
import { addressOfState, navigation, type PageParams, stackIsReady, stateOfAddress } from './stack';
import { TabBar } from './TabBar';

const Stack = createNativeStackNavigator<{ tabs: undefined; page: PageParams }>();
const Tab = createBottomTabNavigator();

const theme = { ...DefaultTheme, colors: { ...DefaultTheme.colors, background: '#fff' } };

/** In a browser each page has its address; on a phone links come through the app's own router. */
const linking = {
  enabled: Platform.OS === 'web',
  prefixes: [],
  getStateFromPath: stateOfAddress,
  getPathFromState: addressOfState,
};

const Tabs = () => (
  <Tab.Navigator
    screenOptions={{ headerShown: false, lazy: true }}
    tabBar={(props) => <TabBar {...props} />}
  >
    {app().tabBar.list.map(({ pagePath }) => (
      <Tab.Screen
        key={pagePath}
        name={pagePath}
        component={TabPage}
        initialParams={{ query: '' }}
      />
    ))}
  </Tab.Navigator>
);

/** The page stack, and what lies above every page. */
export function AppStack() {
  useEffect(() => autorun(() => setWindowTitle(currentFrame()?.title)), []);
  return (
    <SafeAreaProvider initialMetrics={initialWindowMetrics}>
      <StatusBar barStyle="dark-content" />
      <NavigationContainer
        ref={navigation}
        linking={linking}
        documentTitle={{ enabled: false }}
        theme={theme}
        onReady={stackIsReady}
      >
        <Stack.Navigator screenOptions={{ headerShown: false }}>
          <Stack.Screen name="tabs" component={Tabs} />
          <Stack.Screen name="page" component={StackPage} />
        </Stack.Navigator>
      </NavigationContainer>
      <Overlays />
      <Feedback />
    </SafeAreaProvider>
  );
}
