import { observer } from 'mobx-react-lite';
import { Text } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { MarkedText } from '#/kit/MarkedText';
import { type } from '#/kit/type';
import { useLang } from '#/store/context';

interface Props {
  type: 'bumanyi' | 'yiban';
  /** It is about the delivery. */
  rider?: boolean;
}

/** What the chain says to few stars. */
export const StarTipText = observer(({ type, rider = false }: Props) => {
  const texts = useLang('evaluation');
  const sorry = rider ? texts.evaluation_sorry : texts.evaluation_sorry_tea;
  return (
    <Text style={styles.tip}>
      <MarkedText
        text={type === 'yiban' ? texts.evaluation_sorry_rider : sorry}
        marks={{ contact: { style: styles.contact } }}
      />
    </Text>
  );
});

const styles = createStyles({
  tip: { ...type.note, textAlign: 'center' },
  contact: { color: colors.link },
});
