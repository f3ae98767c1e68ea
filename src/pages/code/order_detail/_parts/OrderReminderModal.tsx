import { observer } from 'mobx-react-lite';
import { PictureNotice } from '#/pages/code/_order/PictureNotice';
import { useLang } from '#/store/context';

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
