import type { ComponentProps } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { layers } from '#/config/layers';
import { createStyles } from '#/framework/units';
import { Button } from './Button';
import { FootRoom } from './FootRoom';
import { Icon, type Picture } from './Icon';
import { type } from './type';

interface Props {
  picture: Picture;
  reasons: (string | undefined)[];
  /** The button that leads on. */
  way: Pick<ComponentProps<typeof Button>, 'text' | 'aria-disabled' | 'isAtWork' | 'onPress'>;
}

/** Covers a page that can't be used now. */
export const Obstacle = ({ picture, reasons, way }: Props) => (
  <View style={styles.page}>
    <Icon src={picture} style={styles.picture} />
    <View role="alert" style={styles.texts}>
      {reasons.map((reason) =>
        reason ? (
          <Text key={reason} style={styles.text}>
            {reason}
          </Text>
        ) : null,
      )}
    </View>
    <Button {...way} size="medium" style={styles.button} />
    <FootRoom />
  </View>
);

const styles = createStyles({
  page: {
    ...StyleSheet.absoluteFill,
    zIndex: layers.obstacle,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 32,
    backgroundColor: '#fff',
  },
  picture: { width: 160, height: 160, resizeMode: 'contain' },
  texts: { marginTop: 20, marginBottom: 26, gap: 4 },
  text: { ...type.text, textAlign: 'center' },
  button: { minWidth: 180 },
});
