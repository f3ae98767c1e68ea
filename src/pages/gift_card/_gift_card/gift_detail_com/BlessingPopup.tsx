import { ScrollView, Text } from 'react-native';
import type { ReceivedGiftDetail } from '#/api/records/giftCard';
import { createStyles } from '#/framework/units';
import { Sheet } from '#/kit/Sheet';
import { type } from '#/kit/type';
import { FriendFace } from '../FriendFace';

export type Blessing = Pick<ReceivedGiftDetail, 'senderIcon' | 'senderName' | 'remark'>;

interface Props {
  data: Blessing;
  onHandleClose: () => void;
}

/** Shows the message that a friend wrote with the gift. */
export const BlessingPopup = ({ data, onHandleClose }: Props) => (
  <Sheet title={data.senderName} onClose={onHandleClose}>
    <ScrollView contentContainerStyle={styles.letter}>
      <FriendFace src={data.senderIcon} style={styles.face} />
      <Text style={styles.words}>{data.remark}</Text>
    </ScrollView>
  </Sheet>
);

const styles = createStyles({
  letter: {
    alignItems: 'center',
    gap: 20,
    paddingTop: 4,
    paddingBottom: 48,
    paddingHorizontal: 32,
  },
  face: { width: 64, height: 64, borderRadius: 32 },
  words: { ...type.item, lineHeight: 26, textAlign: 'center' },
});
