import { observer } from 'mobx-react-lite';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useShopPicture } from '#/components/shop/useShopPicture';
import { colors } from '#/config/colors';
import { layers } from '#/config/layers';
import { createStyles } from '#/framework/units';
import { WhenLong } from '#/kit/AskAgain';
import { PlainImage } from '#/platform/PlainImage';
import { useLang } from '#/store/context';

/** Milliseconds. After them the page below says what it waits for, and offers to ask again. */
const patience = 5000;

/** Covers a page of the department store until that has something to show. Its header stays in reach. */
export const MallFusionLoadingOverlay = ({ loading }: { loading: boolean }) =>
  loading && (
    <WhenLong patience={patience} before={<Cover />}>
      {null}
    </WhenLong>
  );

const Cover = observer(() => {
  const { common_loading } = useLang('common');
  return (
    <View role="status" aria-label={common_loading} style={styles.cover}>
      <PlainImage uri={useShopPicture()} style={styles.picture} />
      <View style={styles.sign}>
        <WhenLong patience={400}>
          <ActivityIndicator color={colors.gold} />
        </WhenLong>
      </View>
    </View>
  );
});

const styles = createStyles({
  cover: {
    ...StyleSheet.absoluteFill,
    zIndex: layers.loading,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#fff',
  },
  picture: { width: 150, height: 150, borderRadius: 12 },
  /** The picture stays in the middle. */
  sign: { height: 0, paddingTop: 24 },
});
