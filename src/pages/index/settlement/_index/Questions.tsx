import { observer } from 'mobx-react-lite';
import { AppointmentTime } from './AppointmentTime';
import type { CheckoutQuestions } from './CheckoutQuestions';
import { ListModal } from './ListModal';
import type { MallShare } from './MallShare';
import { PackModal } from './PackModal';
import { PayconfirmModal } from './PayconfirmModal';
import type { PayMeans } from './PayMeans';
import { SecondConfirmationModal } from './SecondConfirmationModal';
import type { TeaShare } from './TeaShare';

interface Props {
  tea: TeaShare;
  mall: MallShare;
  means: PayMeans;
  questions: CheckoutQuestions;
}

/** The dialogs and sheets of the checkout. */
export const Questions = observer(({ tea, mall, means, questions }: Props) => {
  const { pickupTimePeriod, periodTimeHander, showPeriodModal, transformTime } = tea.times;
  const { kind, answer } = questions.current ?? {};
  const { limits } = mall;
  const { areaList, limitList, isShowAreaTips } = limits;
  return (
    <>
      {showPeriodModal && (
        <AppointmentTime
          selectMode={tea.selectMode}
          pickupTimePeriod={pickupTimePeriod}
          transformTime={transformTime}
          feeAt={(slot) => tea.costAt(slot).deliveryPrice}
          onCancel={periodTimeHander}
        />
      )}
      {kind === 'balance' && (
        <PayconfirmModal
          useBlance={means.mixPayInfoStatus.useBlance}
          orderPayment={means.orderPayment}
          onColse={() => answer?.('close')}
          paymentCallBack={() => answer?.('yes')}
        />
      )}
      {limitList.length > 0 && (
        <ListModal
          type="1"
          list={limitList}
          isBoughtAtOnce={mall.isBoughtAtOnce}
          callback={limits.onClickCloseTips}
        />
      )}
      {isShowAreaTips && areaList.length > 0 && !limitList.length && (
        <ListModal
          type="2"
          list={areaList}
          isBoughtAtOnce={mall.isBoughtAtOnce}
          callback={limits.onClickCloseTips}
          callbackC={limits.closeAreaTips}
        />
      )}
      {kind === 'packing' && (
        <PackModal
          onCancel={() => answer?.('no')}
          onConfirm={() => answer?.('yes')}
          onClose={() => answer?.('close')}
        />
      )}
      <SecondConfirmationModal
        isShow={kind === 'nearbyShops'}
        onNearbyShopModalConfirmPress={() => answer?.('yes')}
        onNearbyShopModalCancelPress={() => answer?.('no')}
        onNearbyShopModalClose={() => answer?.('close')}
      />
    </>
  );
});
