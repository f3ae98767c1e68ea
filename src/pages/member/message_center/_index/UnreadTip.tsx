import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { type } from '#/kit/type';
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

const styles = createStyles({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: 44,
    gap: 12,
    paddingHorizontal: 16,
    backgroundColor: '#FBF6EF',
  },
  count: { ...type.text, flexShrink: 1 },
  all: { ...type.label, color: colors.link },
});
