import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Box, DialogButtons } from '#/kit/Box';
import { useLang } from '#/store/context';

interface Props {
  visible: boolean;
  onClickIKnow: () => void;
}

/** How each member's share comes about. */
export const RulesDialog = observer(({ visible, onClickIKnow }: Props) => {
  const texts = useLang('party');
  if (!visible) return null;
  const { party_rules_a, party_rules_b, party_rules_c, party_rules_d } = texts;
  return (
    <Box name={texts.party_calculation_rules} onClose={onClickIKnow}>
      <Text role="heading" style={styles.title}>
        {texts.party_calculation_rules}
      </Text>
      <View style={styles.rules}>
        {[party_rules_a, party_rules_b, party_rules_c, party_rules_d].map((rule) => (
          <Text key={rule} style={styles.rule}>
            {rule}
          </Text>
        ))}
      </View>
      <DialogButtons choices={[{ text: texts.common_know, onPress: onClickIKnow }]} />
    </Box>
  );
});

const styles = createStyles({
  title: {
    fontSize: 17,
    lineHeight: 24,
    fontWeight: '600',
    textAlign: 'center',
    color: colors.ink,
  },
  rules: { marginTop: 12, gap: 8 },
  rule: { fontSize: 14, lineHeight: 20, color: colors.text },
});
