import { DefaultTheme, NavigationContainer } from '@react-navigation/native';
import { autorun } from 'mobx';
import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect, useLayoutEffect, useState } from 'react';
import { Dimensions, StatusBar, StyleSheet, View } from 'react-native';
import {
  initialWindowMetrics,
  SafeAreaProvider,
  useSafeAreaInsets,
} from 'react-native-safe-area-context';
import { Layers } from '#/platform/Layer';
import { bindPages, Overlays, pagesChanged } from '#/platform/overlay';
import { setWindowTitle } from '#/platform/windowTitle';
import { coveredSides, setCovered, windowWidth } from '#/platform/windowWidth';
import { followStack, initialStack } from './browserHistory';
import { Feedback } from './Feedback';
import { currentFrame } from './frame';
import { createStackNavigator, createTabNavigator } from './navigators';
import { StackPage, TabPage } from './PageHost';
import { app } from './setup';
import { currentPages, keyInView, navigation, type PageParams, stackIsReady } from './stack';
import { TabBar } from './TabBar';

const Stack = createStackNavigator<{ tabs: undefined; page: PageParams }>();
const Tab = createTabNavigator();

/**
 * On iPhones, only a swipe from the edge goes back. Since iOS 26, any swipe would, also one through
 * pictures or on an opened row.
 */
const screenOptions = { headerShown: false, fullScreenGestureEnabled: false };

const theme = { ...DefaultTheme, colors: { ...DefaultTheme.colors, background: '#fff' } };

// Bound before the first page mounts, so that overlays opened by this page belong to it.
bindPages(keyInView);

function pagesHaveChanged() {
  pagesChanged(currentPages().map(({ key }) => key));
  followStack();
}

function isReady() {
  bindPages(keyInView);
  stackIsReady();
  pagesHaveChanged();
}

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

/** Browsers report their safe-area insets only after the first render; most have none. */
const firstMetrics = () => {
  const { width, height } = Dimensions.get('window');
  const insets = { top: 0, right: 0, bottom: 0, left: 0 };
  return initialWindowMetrics ?? { insets, frame: { x: 0, y: 0, width, height } };
};

function BetweenSides({ children }: { children: ReactNode }) {
  const { left, right } = coveredSides(useSafeAreaInsets());
  useLayoutEffect(() => setCovered(left + right), [left, right]);
  return <View style={[styles.room, { marginLeft: left, marginRight: right }]}>{children}</View>;
}

const Column = observer(({ children }: { children?: ReactNode }) => (
  <SafeAreaProvider style={[styles.column, { maxWidth: windowWidth() }]}>
    {children}
  </SafeAreaProvider>
));

/** The page stack and the overlays above it. `children` belong to no page. */
export function AppStack({ children }: { children?: ReactNode }) {
  const [start] = useState(initialStack);
  useEffect(() => autorun(() => setWindowTitle(currentFrame()?.title)), []);
  return (
    <SafeAreaProvider initialMetrics={firstMetrics()}>
      <BetweenSides>
        <Column>
          <StatusBar barStyle="dark-content" />
          <Layers>
            <NavigationContainer
              ref={navigation}
              initialState={start}
              documentTitle={{ enabled: false }}
              theme={theme}
              onReady={isReady}
              onStateChange={pagesHaveChanged}
            >
              <Stack.Navigator screenOptions={screenOptions}>
                <Stack.Screen name="tabs" component={Tabs} />
                <Stack.Screen name="page" component={StackPage} />
              </Stack.Navigator>
            </NavigationContainer>
          </Layers>
          <Overlays />
          {children}
          <Feedback />
        </Column>
      </BetweenSides>
    </SafeAreaProvider>
  );
}

const styles = StyleSheet.create({
  room: { flex: 1 },
  column: { width: '100%', marginHorizontal: 'auto' },
});
