import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import type { AddressForm } from '#/api/records/address';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { textStyles } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';
import { FormRow, rowHeight } from './FormRow';

type Sex = AddressForm['sex'];

interface TickProps {
  text?: string;
  isTicked: boolean;
  role?: 'radio' | 'checkbox';
  onPress: () => void;
}

export const Tick = ({ text, isTicked, role = 'radio', onPress }: TickProps) => (
  <Tappable role={role} aria-checked={isTicked} style={styles.choice} onPress={onPress}>
    <Icon
      src={`/img/common/${isTicked ? 'round_black_ok' : 'round_unselected'}.png`}
      style={styles.mark}
    />
    <Text style={textStyles.label}>{text}</Text>
  </Tappable>
);

/** Asks whether the courier should say "Mr" or "Ms". */
export const SexRow = observer(
  ({ value, onChange }: { value: Sex; onChange: (sex: Sex) => void }) => {
    const texts = useLang('address');
    return (
      <FormRow title={texts.insert_address_sex}>
        <View role="radiogroup" aria-label={texts.insert_address_sex} style={styles.choices}>
          <Tick
            text={texts.common_sir}
            isTicked={value === 'male'}
            onPress={() => onChange('male')}
          />
          <Tick
            text={texts.common_lady}
            isTicked={value === 'female'}
            onPress={() => onChange('female')}
          />
        </View>
      </FormRow>
    );
  },
);

const styles = createStyles({
  choices: { flexDirection: 'row', gap: 28 },
  choice: { height: rowHeight - 2, flexDirection: 'row', alignItems: 'center', gap: 8 },
  mark: { width: 20, height: 20 },
});
