import type {
  BottomTabNavigationEventMap,
  BottomTabNavigationOptions,
  BottomTabNavigatorProps,
} from '@react-navigation/bottom-tabs';
import {
  createNavigatorFactory,
  type ParamListBase,
  StackRouter,
  type TabActionHelpers,
  type TabNavigationState,
  TabRouter,
  type TabRouterOptions,
  useNavigationBuilder,
  useTheme,
} from '@react-navigation/native';
import type { NativeStackNavigatorProps } from '@react-navigation/native-stack';
import { type ReactNode, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

// Phones' navigators include headers, animations and a tab bar, which the app replaces with its
// own. Browsers would have to download all of that before the first page.

/** Keeps a screen mounted while another one is shown. */
function Scene({ isShown, children }: { isShown: boolean; children: ReactNode }) {
  const { background } = useTheme().colors;
  const display = isShown ? 'flex' : 'none';
  return (
    <View style={[StyleSheet.absoluteFill, { backgroundColor: background, display }]}>
      {children}
    </View>
  );
}

function StackNavigator(props: NativeStackNavigatorProps) {
  const { state, descriptors, render } = useNavigationBuilder(StackRouter, props);
  return render(
    <View style={styles.screens}>
      {state.routes.map(({ key }, index) => (
        <Scene key={key} isShown={index === state.index}>
          {descriptors[key]?.render()}
        </Scene>
      ))}
    </View>,
  );
}

function TabNavigator({ tabBar, ...props }: BottomTabNavigatorProps) {
  const { state, descriptors, navigation, render } = useNavigationBuilder<
    TabNavigationState<ParamListBase>,
    TabRouterOptions,
    TabActionHelpers<ParamListBase>,
    BottomTabNavigationOptions,
    BottomTabNavigationEventMap
  >(TabRouter, props);
  const insets = useSafeAreaInsets();
  const current = state.routes[state.index]?.key ?? '';
  // A tab is mounted when it is first opened, and stays mounted.
  const opened = useRef(new Set<string>()).current.add(current);
  return render(
    <View style={styles.tabs}>
      <View style={styles.screens}>
        {state.routes
          .filter(({ key }) => opened.has(key))
          .map(({ key }) => (
            <Scene key={key} isShown={key === current}>
              {descriptors[key]?.render()}
            </Scene>
          ))}
      </View>
      {tabBar?.({ state, descriptors, navigation, insets })}
    </View>,
  );
}

export const createStackNavigator = createNavigatorFactory(StackNavigator);
export const createTabNavigator = createNavigatorFactory(TabNavigator);

const styles = StyleSheet.create({
  tabs: { flex: 1 },
  screens: { flex: 1, overflow: 'hidden' },
});
