import { useState } from 'react';
import type { OrderStatus } from '#/api/records/order';
import { useEvery } from '#/framework/shown';
import { getRemainingClockTime } from '#/utils/timeUtils';

interface Countdown {
  status?: OrderStatus;
  /** Seconds that were left when the server answered, and when that was. */
  cancelCountdown?: number | string;
  requestTime?: number;
  /** The time is up; told once for each answer of the server. */
  onCountDownFinish?: () => void;
}

/** "04:59" that are left to pay; empty while there is nothing to wait for. It rests while the page is hidden. */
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
