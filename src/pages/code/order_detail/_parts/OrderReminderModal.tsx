import { observer } from 'mobx-react-lite';
import { PictureNotice } from '#/pages/code/_order/PictureNotice';
import { useLang } from '#/store/context';

interface Props {
  /** True if a rider has the order, false while the shop makes it. */
  isDelivering?: boolean;
  onClose: () => void;
}

/** Confirms that the shop or the rider was asked to hurry. */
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
