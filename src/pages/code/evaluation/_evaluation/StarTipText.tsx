import { observer } from 'mobx-react-lite';
import { Text } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { type } from '#/kit/type';
import { useLang } from '#/store/context';

interface Props {
  type: 'bumanyi' | 'yiban';
  /** Whether the delivery was rated, not the shop. */
  rider?: boolean;
}

/** Apology shown for a low rating. */
export const StarTipText = observer(({ type, rider = false }: Props) => {
  const texts = useLang('evaluation');
  if (type === 'yiban') return <Text style={styles.tip}>{texts.evaluation_sorry_rider}</Text>;
  return (
    <Text style={styles.tip}>
      {rider ? texts.evaluation_sorry : texts.evaluation_sorry_tea}{' '}
      <Text style={styles.contact}>{texts.evaluation_service_us}</Text>
    </Text>
  );
});

const styles = createStyles({
  tip: { ...type.note, textAlign: 'center' },
  contact: { color: colors.link },
});
