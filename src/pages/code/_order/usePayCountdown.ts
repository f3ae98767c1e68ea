import { useState } from 'react';
import type { OrderStatus } from '#/api/records/order';
import { useEvery } from '#/framework/shown';
import { getRemainingClockTime } from '#/utils/timeUtils';

interface Countdown {
  status?: OrderStatus;
  /** Seconds the customer had left to pay at `requestTime`, when the server answered. */
  cancelCountdown?: number | string;
  requestTime?: number;
  /** Called when the time is up, once for each response of the server. */
  onCountDownFinish?: () => void;
}

/** Time left to pay, such as "04:59"; empty if none is due. Paused while the page is hidden. */
export function usePayCountdown(countdown: Countdown) {
  const { status, cancelCountdown = 0, requestTime = 0, onCountDownFinish } = countdown;
  const duration = Number(cancelCountdown) * 1000;
  const isWaiting = status === 'WAIT_BUYER_PAY' && duration > 0 && requestTime > 0;
  const [finished, setFinished] = useState(0);
  const [, redraw] = useState(0);
  const tick = () => {
    redraw((count) => count + 1);
    if (Date.now() < requestTime + duration) return;
    setFinished(requestTime);
    onCountDownFinish?.();
  };
  useEvery(1000, tick, isWaiting && finished !== requestTime);

  return isWaiting ? getRemainingClockTime(requestTime, duration) : '';
}
