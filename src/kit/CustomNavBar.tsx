import { observer } from 'mobx-react-lite';
import { Image, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Navigator } from '#/adapter/navigate';
import { layers } from '#/config/layers';
import { routes } from '#/config/routes';
import { backIcons, backPlace, barTitle, barTitleGrowth } from '#/framework/NavigationBar';
import { Tappable } from '#/platform/Tappable';
import { commonTexts } from '#/texts/common';
import { Icon } from './Icon';

interface Props {
  /** Leads to the home tab instead of the previous page. */
  isHome?: boolean;
  isText?: boolean;
  titleTxt?: string;
  /** Covers the top of the page's content instead of pushing it down. */
  isPosition?: boolean;
  fontColor?: string;
  bgColor?: string;
}

/** A navigation bar below the status bar, for pages without the standard header. */
export const CustomNavBar = observer((props: Props) => {
  const { isHome, isText, titleTxt, isPosition, fontColor, bgColor } = props;
  const marginTop = useSafeAreaInsets().top;
  return (
    <View
      style={[
        styles.bar,
        { marginTop },
        !!bgColor && { backgroundColor: bgColor },
        isPosition && styles.over,
      ]}
    >
      {isText && (
        <View style={styles.middle}>
          <Text
            role="heading"
            numberOfLines={1}
            maxFontSizeMultiplier={barTitleGrowth}
            style={[barTitle, !!fontColor && { color: fontColor }]}
          >
            {titleTxt}
          </Text>
        </View>
      )}
      {isHome ? (
        <Tappable
          aria-label={commonTexts.home}
          hitSlop={6}
          style={[styles.round, styles.home]}
          onPress={() => Navigator.tab(routes.home)}
        >
          <Icon src="/img/my/member_upgrade/upgrade_public_home.png" style={styles.homeIcon} />
        </Tappable>
      ) : (
        <Tappable
          aria-label={commonTexts.back}
          hitSlop={12}
          style={isPosition && [styles.round, styles.overBack]}
          onPress={() => Navigator.back()}
        >
          {isPosition ? (
            <Icon src="/img/common/nav_ico_back_white.png" style={styles.backIcon} />
          ) : (
            <Image source={backIcons.white} style={backPlace} />
          )}
        </Tappable>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  bar: {
    width: '100%',
    height: 44,
    zIndex: layers.tip,
    flexDirection: 'row',
    alignItems: 'center',
  },
  over: { position: 'absolute', top: 0, left: 0 },
  middle: {
    ...StyleSheet.absoluteFill,
    paddingHorizontal: 52,
    alignItems: 'center',
    justifyContent: 'center',
  },
  /** Keeps the icon visible on pictures of any colour. */
  round: {
    width: 32,
    height: 32,
    marginLeft: 12,
    borderRadius: 16,
    alignItems: 'center',
    justifyContent: 'center',
  },
  home: { backgroundColor: 'rgba(255, 255, 255, 0.5)' },
  homeIcon: { width: 24, height: 24 },
  overBack: { backgroundColor: 'rgba(0, 0, 0, 0.5)' },
  backIcon: { width: 12, height: 24 },
});
