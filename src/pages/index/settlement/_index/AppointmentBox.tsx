import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import type { PickupDay } from '#/api/records/checkout';
import { colors } from '#/config/colors';
import { Bar } from '#/kit/SkeletonBars';
import { type ChosenSlot, type ModeType, modeType } from '#/rules/checkout/records';
import { slotText } from '#/rules/checkout/slotText';
import { useLang, useStores } from '#/store/context';
import { ModeItem } from './ModeItem';

interface Props {
  selectMode: ModeType;
  pickupTimePeriod: Pick<ChosenSlot, 'date' | 'timeValue'>;
  periodTimeInfo?: PickupDay[];
  /** The times are still loading. */
  appointmentLoaded?: boolean;
  isParty?: boolean;
  isCanShowAppointBtn?: boolean;
  /** The shop makes nothing right now, so the customer has to choose a time. */
  isLaterOnly?: boolean;
  /** The times couldn't be loaded. A tap tries again. */
  hasFailed?: boolean;
  appointmentClick: () => void;
}

/** Shows whether the drinks are made at once or for a chosen time, and opens the choice. */
export const AppointmentBox = observer((props: Props) => {
  const { selectMode, pickupTimePeriod, periodTimeInfo = [], appointmentLoaded = false } = props;
  const { isParty = false, isCanShowAppointBtn = false, appointmentClick } = props;
  const { isLaterOnly = false, hasFailed = false } = props;
  const texts = useLang('settlement');
  const { shop } = useStores().shoppingBagStore;
  const isPickup = selectMode === modeType.STORE;

  // The row keeps its text while the times are reloaded.
  const [hasPeriods, setHasPeriods] = useState(false);
  if (!hasPeriods && periodTimeInfo.some(({ timeDetailVos }) => timeDetailVos.length)) {
    setHasPeriods(true);
  }
  if (shop.appointable && appointmentLoaded) {
    return <ModeItem renderTag={<Bar width={72} />} renderValue={<Bar width={120} />} />;
  }

  const { date, timeValue } = pickupTimePeriod;
  const title = () => {
    if (!shop.appointable || !(hasPeriods || hasFailed) || isParty) return texts.sett_take_time;
    if (!timeValue && !isLaterOnly) return texts.sett_appoint_once_order;
    return isPickup ? texts.sett_appoint_order : texts.sett_appoint_send;
  };
  const choice = () => {
    if (!timeValue && hasFailed) return texts.common_reload;
    if (!timeValue) return isLaterOnly ? texts.sett_select_time : texts.sett_can_scheduled;
    const text = isPickup ? texts.sett_appoint_take : texts.sett_appoint_arrive;
    return `${slotText(date, timeValue)} ${text ?? ''}`;
  };
  const hasChoice = hasFailed || (periodTimeInfo.length > 0 && hasPeriods);
  const canChoose = hasChoice && !isParty && isCanShowAppointBtn;
  return (
    <ModeItem
      blod
      title={title()}
      {...(canChoose && {
        value: choice(),
        valueColor: colors.link,
        'aria-label': choice(),
        onClick: appointmentClick,
      })}
    />
  );
});
