import { observer } from 'mobx-react-lite';
import { Button } from '#/kit/Button';
import { useLang } from '#/store/context';
import { PictureBox } from '../_invoice/PictureBox';

interface Props {
  onScan: () => void;
  onClose: () => void;
}

/** Shows where to find the code on a receipt. */
export const InvoiceScanTipModal = observer(({ onScan, onClose }: Props) => {
  const texts = useLang('invoice');
  return (
    <PictureBox
      picture="/img/invoice/scan_warm_img.png"
      title={texts.invoice_what_scan_open}
      text={texts.invoice_scan_open_content}
      onClose={onClose}
    >
      <Button text={texts.invoice_scan_now} onPress={onScan} />
    </PictureBox>
  );
});
