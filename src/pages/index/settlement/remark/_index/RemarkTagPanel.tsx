import { observer } from 'mobx-react-lite';
import { ScrollView, Text, View } from 'react-native';
import type { OrderRemark } from '#/api/records/checkout';
import { createStyles } from '#/framework/units';
import { textStyles } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';

interface Props {
  tags: OrderRemark[];
  onTap: (tag: OrderRemark) => void;
}

export const RemarkTagPanel = observer(({ tags, onTap }: Props) => (
  <View style={styles.panel}>
    <Text role="heading" style={textStyles.item}>
      {useLang('remark').remark_tag_quick}
    </Text>
    <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.tags}>
      {tags.map((tag) => (
        <Tappable
          key={`tag-${tag.remarks}`}
          hitSlop={5}
          style={styles.tag}
          onPress={() => onTap(tag)}
        >
          <Text style={textStyles.text}>{tag.remarks}</Text>
        </Tappable>
      ))}
    </ScrollView>
  </View>
));

const styles = createStyles({
  panel: { flex: 1, paddingTop: 24 },
  tags: { paddingVertical: 12, flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  tag: {
    maxWidth: '100%',
    paddingVertical: 9,
    paddingHorizontal: 14,
    borderRadius: 18,
    backgroundColor: '#fff',
  },
});
