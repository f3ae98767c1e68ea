import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import type { GiftChoice } from '#/api/records/pointsMall';
import { createStyles } from '#/framework/units';
import { type } from '#/kit/type';
import { PlainImage } from '#/platform/PlainImage';

interface Props {
  gift: { name: string; http_url: string; image_url: string };
  choices?: readonly GiftChoice[] | null;
  /** Content below the name and the chosen options. */
  children?: ReactNode;
}

export const GiftLine = ({ gift, choices, children }: Props) => {
  const chosen = (choices ?? []).map(({ name, value }) => `${name}: ${value}`);
  return (
    <View style={styles.line}>
      <PlainImage style={styles.picture} uri={`${gift.http_url}/${gift.image_url}`} />
      <View style={styles.words}>
        <Text style={styles.name}>{gift.name}</Text>
        {chosen.length > 0 && <Text style={styles.choice}>{chosen.join(' · ')}</Text>}
        {children}
      </View>
    </View>
  );
};

const styles = createStyles({
  line: { flexDirection: 'row', gap: 12 },
  picture: { width: 90, height: 90, borderRadius: 8 },
  words: { flex: 1, gap: 4 },
  name: type.item,
  choice: type.note,
});
