import { View } from 'react-native';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';

const maxPictures = 5;

interface Props {
  pictures: readonly string[];
  /** Number of pictures from which an icon for further goods is added. */
  moreFrom?: number;
}

export const GoodsPictures = ({ pictures, moreFrom = maxPictures + 1 }: Props) => (
  <View style={styles.strip}>
    {pictures.slice(0, maxPictures).map((picture, index) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: the same drink may be there twice.
      <Icon key={index} src={picture} style={styles.picture} />
    ))}
    {pictures.length >= moreFrom && (
      <Icon src="/img/invoice/more_mart.png" style={styles.picture} />
    )}
  </View>
);

const styles = createStyles({
  strip: { flexDirection: 'row', flexWrap: 'wrap', gap: 4, marginBottom: 4 },
  picture: { width: 36, height: 36, borderRadius: 4 },
});
