import { View } from 'react-native';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';

const most = 5;

interface Props {
  pictures: readonly string[];
  /** Of so many on, a sign of more stands behind them. */
  moreFrom?: number;
}

/** What an order is of. */
export const GoodsPictures = ({ pictures, moreFrom = most + 1 }: Props) => (
  <View style={styles.strip}>
    {pictures.slice(0, most).map((picture, index) => (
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
  picture: { width: 44, height: 44, borderRadius: 4 },
});
