import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { CustomerServiceButton } from '#/components/CustomerServiceButton';
import { colors } from '#/config/colors';
import { layers } from '#/config/layers';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { getRnShadowStyle } from '#/kit/ShadowStyle';
import { Tappable } from '#/platform/Tappable';
import { useLang, useStores } from '#/store/context';

const Disc = observer(({ icon, text }: { icon: string; text?: string }) => {
  const { user } = useStores();
  // The English label is wider than the button.
  const hasText = user.lang !== 'en-US';
  return (
    <View style={styles.disc}>
      <Icon src={`/img/code/detail/${icon}.png`} style={styles.icon} />
      {hasText && <Text style={styles.text}>{text}</Text>}
    </View>
  );
});

interface Props {
  /** Given while the rider's map is shown. */
  onMapRefresh?: () => void;
  /** The refresh button fades out while the page scrolls. */
  opacityOfRefresh: () => number;
}

export const FloatingButtons = observer(({ onMapRefresh, opacityOfRefresh }: Props) => {
  const texts = useLang('code');
  const opacity = opacityOfRefresh();
  return (
    <View pointerEvents="box-none" style={styles.row}>
      {onMapRefresh && opacity > 0 && (
        <View style={{ opacity }}>
          <Tappable aria-label={texts.take_refresh} onPress={onMapRefresh}>
            <Disc icon="ic_refresh" text={texts.take_refresh} />
          </Tappable>
        </View>
      )}
      {/* Moves into the margin, so as not to cover prices. */}
      <View style={opacity < 1 && styles.aside}>
        <CustomerServiceButton>
          <Disc icon="ic_custom_service" text={texts.take_cs} />
        </CustomerServiceButton>
      </View>
    </View>
  );
});

const { elevation, ...shadow } = getRnShadowStyle(2);

const styles = createStyles({
  row: {
    position: 'absolute',
    top: 24,
    right: 16,
    zIndex: layers.notice,
    flexDirection: 'row',
    gap: 15,
  },
  aside: { transform: [{ translateX: 30 }] },
  disc: {
    width: 40,
    height: 40,
    borderRadius: 20,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#fff',
    ...shadow,
  },
  icon: { width: 20, height: 20 },
  text: { marginTop: -1, fontSize: 9, lineHeight: 11, fontWeight: '500', color: colors.ink },
});
