import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { useShopPicture } from '#/components/shop/useShopPicture';
import { layers } from '#/config/layers';
import { createStyles } from '#/framework/units';
import { WhenLong } from '#/kit/AskAgain';
import { Spinner } from '#/kit/Spinner';
import { PlainImage } from '#/platform/PlainImage';
import { useLang } from '#/store/context';

/**
 * Milliseconds until the overlay gives way to the page's own loading state and its reload button.
 */
const patience = 5000;

/** Covers a page of the department store while it loads. The header stays usable. */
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
          <Spinner />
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
  /** Takes up no height, so that the picture stays centered. */
  sign: { height: 0, paddingTop: 24 },
});
