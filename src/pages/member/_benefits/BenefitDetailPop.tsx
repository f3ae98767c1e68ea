import { observer } from 'mobx-react-lite';
import { ScrollView, Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { FootRoom } from '#/kit/FootRoom';
import { Icon } from '#/kit/Icon';
import { SheetModal } from '#/kit/SheetModal';
import { type } from '#/kit/type';
import { useLang } from '#/store/context';
import { isCurrent, type MemberBenefitItem } from './benefits';

interface Props {
  item?: MemberBenefitItem;
  /** Levels of the paid and the ordinary membership. */
  levels: { starLevel: number; ordinaryLevel: number };
  onClose: () => void;
}

export const BenefitDetailPop = observer(({ item, levels, onClose }: Props) => {
  const texts = useLang('member');
  const heading = (text?: string) => (
    <View style={styles.heading}>
      <View style={styles.bar} />
      <Text role="heading" style={styles.headingText}>
        {text}
      </Text>
    </View>
  );
  return (
    <SheetModal name={item && texts[item.title]} visible={!!item} onDismiss={onClose}>
      {item && (
        <ScrollView style={styles.sheet} contentContainerStyle={styles.content}>
          <Icon src={item.detailIcon} style={styles.picture} />
          <Text style={styles.name}>{texts[item.title]}</Text>
          {heading(texts.member_benefits_intro)}
          <Text style={styles.text}>{item.tip && texts[item.tip]}</Text>
          {item.contents.length > 0 && heading(texts.member_benefits_level_intro)}
          {item.contents.map(({ level, text }) => {
            const isMine = isCurrent(level, levels);
            return (
              <Text key={text} style={[styles.text, isMine && styles.mine]}>
                • {texts[text]}
                {isMine && ` (${texts.mission_center_current_level})`}
              </Text>
            );
          })}
          <FootRoom />
        </ScrollView>
      )}
    </SheetModal>
  );
});

const styles = createStyles({
  sheet: {
    maxHeight: 480,
    borderTopLeftRadius: 16,
    borderTopRightRadius: 16,
    backgroundColor: '#fff',
  },
  content: { padding: 24, gap: 8 },
  picture: { alignSelf: 'center', width: 120, height: 100 },
  name: { ...type.heading, textAlign: 'center' },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 8, marginTop: 8 },
  bar: { width: 3, height: 14, borderRadius: 1.5, backgroundColor: colors.gold },
  headingText: type.item,
  text: type.text,
  mine: { color: colors.link },
});
