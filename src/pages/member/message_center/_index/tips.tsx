import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { LangStore } from '#/lang/langStore';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';

interface UnreadProps {
  unreadNum: number;
  allRead: () => void;
}

export const UnreadTip = observer(({ unreadNum, allRead }: UnreadProps) => {
  const texts = useLang('message_center');
  const text = LangStore.template(texts.message_center_unread ?? '', { quantity: unreadNum });
  return (
    <View style={styles.bar}>
      <Text style={styles.count}>{text}</Text>
      <Tappable hitSlop={12} onPress={allRead}>
        <Text style={styles.all}>{texts.message_center_allread}</Text>
      </Tappable>
    </View>
  );
});

export const MessageEmptyTip = observer(() => {
  const texts = useLang('message_center');
  return (
    <View style={styles.empty}>
      <Icon src="/img/my/message_empty.png" style={styles.picture} />
      <Text style={styles.text}>{texts.message_center_empty}</Text>
    </View>
  );
});

const styles = createStyles({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    height: 44,
    paddingHorizontal: 16,
    backgroundColor: '#FBF6EF',
  },
  count: { fontSize: 13, color: colors.text },
  all: { fontSize: 13, fontWeight: '600', color: colors.link },
  empty: { alignItems: 'center', paddingTop: 120, gap: 12 },
  picture: { width: 160, height: 134, resizeMode: 'contain' },
  text: { fontSize: 15, color: colors.quiet },
});
