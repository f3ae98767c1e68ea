import { observer } from 'mobx-react-lite';
import { Text } from 'react-native';
import { PictureDialog } from '#/components/PictureDialog';
import { createStyles } from '#/framework/units';
import { type } from '#/kit/type';
import { useLang } from '#/store/context';

interface Props {
  /** Goes on to the payment without the cooler bag. */
  onCancel: () => void;
  onConfirm: () => void;
  /** Returns to the checkout without a payment. */
  onClose: () => void;
}

/** Offers a cooler bag for drinks that are delivered. */
export const PackModal = observer(({ onCancel, onConfirm, onClose }: Props) => {
  const texts = useLang('settlement');
  return (
    <PictureDialog
      picture="/img/index/zolvea-baowen.png"
      title={texts.sett_box_fee_modal_title}
      other={{ text: texts.sett_box_fee_modal_cancelText, onPress: onCancel }}
      proposed={{ text: texts.sett_box_fee_modal_confirmText, onPress: onConfirm }}
      onClose={onClose}
    >
      <Text style={styles.text}>{texts.sett_box_fee_modal_content}</Text>
    </PictureDialog>
  );
});

const styles = createStyles({
  text: { ...type.text, marginTop: 8, marginHorizontal: 20, textAlign: 'center' },
});
