import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Box } from '#/kit/Box';
import { type } from '#/kit/type';
import { PlainImage } from '#/platform/PlainImage';
import { orderTexts } from '#/texts/order';

interface Props {
  pickupTeaNum?: string;
  /** Address of the QR code's picture. */
  qrcodeUrl?: string;
  onCloseClick: () => void;
}

/** QR code with which customers take their drinks from the pickup shelf. */
export const PickUpTeaCodeModal = observer((props: Props) => {
  const { pickupTeaNum = '', qrcodeUrl = '', onCloseClick } = props;
  return (
    <Box
      hasCross
      closesBeside
      name={orderTexts.pickupCode}
      style={styles.card}
      onClose={onCloseClick}
    >
      <Text role="heading" style={styles.title}>
        {orderTexts.pickupCodeTitle}
      </Text>
      <Text style={styles.number}>{pickupTeaNum}</Text>
      <Text style={styles.hint}>{orderTexts.pickupCodeHint}</Text>
      <View style={styles.code}>
        {!!qrcodeUrl && <PlainImage isUrgent uri={qrcodeUrl} style={styles.code} />}
      </View>
    </Box>
  );
});

const styles = createStyles({
  card: { width: 319, paddingVertical: 28, paddingHorizontal: 16, alignItems: 'center' },
  title: type.label,
  number: { ...type.figure, marginTop: 6, marginBottom: 20, letterSpacing: 3.5 },
  hint: { ...type.text, marginBottom: 12, textAlign: 'center', color: colors.link },
  code: { width: 240, height: 240 },
});
