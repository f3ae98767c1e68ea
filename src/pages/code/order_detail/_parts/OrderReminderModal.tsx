import { observer } from 'mobx-react-lite';
import { useLang } from '../../../../store/context';
import { PictureNotice } from '../../_order/PictureNotice';

interface Props {
  /** A rider has it; else the shop is still at it. */
  isDelivering?: boolean;
  onClose: () => void;
}

/** The customer's hurry has been passed on. */
export const OrderReminderModal = observer(({ isDelivering = false, onClose }: Props) => {
  const texts = useLang('code');
  return (
    <PictureNotice
      picture={`/img/code/detail/ic_reminder_${isDelivering ? 'takeaway' : 'pick'}.png`}
      text={isDelivering ? texts.take_order_pocked2 : texts.take_order_pocked}
      onClose={onClose}
    />
  );
});
