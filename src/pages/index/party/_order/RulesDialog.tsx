import { observer } from 'mobx-react-lite';
import { Text } from 'react-native';
import { createStyles } from '#/framework/units';
import { Box, DialogButtons } from '#/kit/Box';
import { textStyles, type } from '#/kit/type';
import { useLang } from '#/store/context';

export const RulesDialog = observer(({ onClose }: { onClose: () => void }) => {
  const texts = useLang('party');
  const { party_calculation_rules: title, party_rules_a, party_rules_b } = texts;
  return (
    <Box name={title} style={styles.box} onClose={onClose}>
      <Text role="heading" style={styles.title}>
        {title}
      </Text>
      {[party_rules_a, party_rules_b, texts.party_rules_c, texts.party_rules_d].map((rule) => (
        <Text key={rule} style={textStyles.text}>
          {rule}
        </Text>
      ))}
      <DialogButtons choices={[{ text: texts.common_know, onPress: onClose }]} />
    </Box>
  );
});

const styles = createStyles({
  box: { gap: 8 },
  title: { ...type.heading, textAlign: 'center' },
});
