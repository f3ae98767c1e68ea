// biome-ignore lint/style/noRestrictedImports: only this component blurs
import { Image, StyleSheet, View } from 'react-native';
import { getSrc } from '#/adapter/imageUtil';
import { createStyles } from '#/framework/units';

/** Page background made from the blurred picture of the card. */
export const CardLight = ({ src = '' }: { src?: string }) => (
  <View aria-hidden style={styles.room}>
    {!!src && <Image blurRadius={40} source={{ uri: getSrc(src, 100) }} style={styles.light} />}
    <View style={styles.veil} />
  </View>
);

const styles = createStyles({
  room: { ...StyleSheet.absoluteFill, overflow: 'hidden', pointerEvents: 'none' },
  /** Larger than the page, because the edges of a blurred picture fade out. */
  light: { position: 'absolute', top: -80, left: -80, right: -80, bottom: -80 },
  veil: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(255, 250, 243, 0.7)' },
});
