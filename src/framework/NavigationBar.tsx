import type { ReactNode } from 'react';
import {
  Image,
  type ImageSourcePropType,
  StyleSheet,
  Text,
  type TextStyle,
  View,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Tappable } from '#/platform/Tappable';

type Icon = string | ImageSourcePropType;

interface NavigationBarMenu {
  click?: () => void;
  icon?: Icon;
  text: string;
  color?: string;
}

interface NavigationBarConfig {
  navigationBarHeight: number;
  navigationBarBackgroundColor: string;
  navigationBarTitlePosition?: string;
  navigationBarTitleStyle: Pick<TextStyle, 'color' | 'fontSize' | 'fontFamily' | 'fontWeight'>;
  navigationBarBackIcon?: Icon;
  navigationBarMenus?: NavigationBarMenu[];
}

interface Props {
  screenTitle?: string;
  backPress?: () => void;
  backLabel?: string;
  /** Shown at the right, before the menus. */
  end?: ReactNode;
  rnConfig: NavigationBarConfig;
}

/** Text style of page titles, also for pages that draw their own header. */
export const barTitle = { fontSize: 17, fontWeight: '600' } as const;

export const backIcons = {
  black: require('../../assets/img/nav/back-black.png'),
  white: require('../../assets/img/nav/back-white.png'),
};
/** Size and position of the back button, also for pages that draw their own header. */
export const backPlace = { width: 30, height: 30, marginStart: 8 };

/** Limits the text size of titles, which would otherwise outgrow the header. */
export const barTitleGrowth = 1.4;

/** Height of a header below the phone's status bar, in points. */
export const barHeight = 44;

/** Height and padding of a header that a page draws itself, including the phone's status bar. */
export function useBarPlace() {
  const paddingTop = useSafeAreaInsets().top;
  return { height: paddingTop + barHeight, paddingTop };
}

const source = (icon: Icon) => (typeof icon === 'string' ? { uri: icon } : icon);

/** Header of a page. Its sizes are points, which don't scale with the window. */
export function NavigationBar(props: Props) {
  const { screenTitle = '', backPress, backLabel, end, rnConfig } = props;
  const title = rnConfig.navigationBarTitleStyle;
  return (
    <View
      style={[
        styles.bar,
        {
          height: rnConfig.navigationBarHeight,
          backgroundColor: rnConfig.navigationBarBackgroundColor,
        },
      ]}
    >
      <View
        style={[
          styles.titleLayer,
          rnConfig.navigationBarTitlePosition === 'left' && styles.titleLeft,
        ]}
      >
        <Text
          role="heading"
          numberOfLines={1}
          maxFontSizeMultiplier={barTitleGrowth}
          style={[styles.title, title]}
        >
          {screenTitle}
        </Text>
      </View>
      {rnConfig.navigationBarBackIcon !== undefined && (
        <Tappable aria-label={backLabel} hitSlop={8} onPress={() => backPress?.()}>
          <Image style={styles.back} source={source(rnConfig.navigationBarBackIcon)} />
        </Tappable>
      )}
      <View style={styles.menus}>
        {end}
        {rnConfig.navigationBarMenus?.map((menu) => (
          <Tappable
            key={menu.text}
            aria-label={menu.text}
            style={styles.menu}
            onPress={() => menu.click?.()}
          >
            {menu.icon ? (
              <Image style={styles.icon} source={source(menu.icon)} />
            ) : (
              <Text style={[styles.menuText, { color: menu.color ?? '#343434' }]}>{menu.text}</Text>
            )}
          </Tappable>
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center' },
  titleLayer: {
    position: 'absolute',
    inset: 0,
    paddingHorizontal: 48,
    alignItems: 'center',
    justifyContent: 'center',
  },
  titleLeft: { alignItems: 'flex-start' },
  title: { includeFontPadding: false },
  back: backPlace,
  menus: { flexDirection: 'row', marginStart: 'auto' },
  menu: { marginEnd: 16 },
  icon: { width: 30, height: 30 },
  menuText: { fontSize: 16 },
});
