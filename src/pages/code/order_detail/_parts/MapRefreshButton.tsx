import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { layers } from '#/config/layers';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { getRnShadowStyle } from '#/kit/ShadowStyle';
import { Tappable } from '#/platform/Tappable';
import { useLang, useStores } from '#/store/context';

interface Props {
  onPress: () => void;
  /** The button fades out while the page scrolls. */
  opacityOf: () => number;
}

export const MapRefreshButton = observer(({ onPress, opacityOf }: Props) => {
  const { take_refresh } = useLang('code');
  const { user } = useStores();
  const opacity = opacityOf();
  if (opacity <= 0) return null;
  return (
    <View pointerEvents="box-none" style={[styles.place, { opacity }]}>
      <Tappable aria-label={take_refresh} style={styles.disc} onPress={onPress}>
        <Icon src="/img/code/detail/ic_refresh.png" style={styles.icon} />
        {/* The English label is wider than the button. */}
        {user.lang !== 'en-US' && (
          <Text maxFontSizeMultiplier={1.2} style={styles.text}>
            {take_refresh}
          </Text>
        )}
      </Tappable>
    </View>
  );
});

const { elevation, ...shadow } = getRnShadowStyle(2);

const styles = createStyles({
  place: { position: 'absolute', top: 16, right: 16, zIndex: layers.notice },
  disc: {
    width: 44,
    height: 44,
    borderRadius: 22,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#fff',
    ...shadow,
  },
  icon: { width: 20, height: 20 },
  text: { marginTop: -1, fontSize: 9, lineHeight: 11, fontWeight: '500', color: colors.ink },
});
