import { observer } from 'mobx-react-lite';
import { StyleSheet, Text, View } from 'react-native';
import type { Message } from '#/api/records/message';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { type } from '#/kit/type';
import { SwipeRow } from '#/platform/SwipeRow';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';
import { memberTexts } from '#/texts/member';

interface Props {
  item: Message;
  /** Shows the delete button. */
  open: boolean;
  onOpen: (open: boolean) => void;
  onDelete: () => void;
  onPress: () => void;
}

/** Shows the whole message, because there is no page for a single message. */
export const MessageItem = observer(({ item, open, onOpen, onDelete, onPress }: Props) => {
  const texts = useLang('message_center');
  const unread = item.tab !== 1;
  return (
    <SwipeRow
      open={open}
      onChange={onOpen}
      buttons={[{ text: texts.common_delete ?? '', color: colors.red, onPress: onDelete }]}
    >
      <Tappable
        accessibilityActions={[{ name: 'delete', label: texts.common_delete }]}
        onAccessibilityAction={onDelete}
        style={styles.row}
        onPress={onPress}
      >
        <View style={styles.line}>
          <Text style={[styles.title, unread && styles.unread]}>{item.title}</Text>
          <Text style={styles.time}>{item.createdAt}</Text>
        </View>
        <View style={styles.line}>
          <Text style={styles.content}>{item.content}</Text>
          {unread && <View role="img" aria-label={memberTexts.unread} style={styles.dot} />}
        </View>
      </Tappable>
    </SwipeRow>
  );
});

const styles = createStyles({
  row: {
    minHeight: 76,
    justifyContent: 'center',
    gap: 6,
    paddingVertical: 14,
    paddingHorizontal: 16,
    backgroundColor: '#fff',
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.line,
  },
  line: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  title: { ...type.item, flex: 1, fontWeight: '400' },
  unread: { fontWeight: '600' },
  time: { ...type.note, alignSelf: 'flex-start', lineHeight: 22 },
  content: { ...type.text, flex: 1 },
  dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: colors.red },
});
