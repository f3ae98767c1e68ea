/** Where customers are when a payment ends. `leftLate`: they had waited long, and may still want the order. */
export type Whereabouts = 'checkout' | 'left' | 'leftLate';

type Step =
  /** The order waits in the list of orders. */
  | 'list'
  /** The same if the server says that it still waits. It may be paid, or its time may be up. */
  | 'look'
  /** The customer hears until when the order can be paid. */
  | 'remind'
  /** The bag stays as it is. */
  | 'keep'
  /** The next tap on "pay" tries again. */
  | 'retry';

const steps = {
  unknown: { checkout: 'look', left: 'keep', leftLate: 'keep' },
  putOff: { checkout: 'look', left: 'keep', leftLate: 'remind' },
  cancelled: { checkout: 'list', left: 'keep', leftLate: 'remind' },
  failed: { checkout: 'retry', left: 'retry', leftLate: 'retry' },
} satisfies Record<string, Record<Whereabouts, Step>>;

interface Ended {
  end: keyof typeof steps | 'refused' | 'unanswered';
  /** The customer has chosen a way to pay of mainland China. */
  isMainland: boolean;
  /** Gift cards or the balance pay a part. */
  usesBalance: boolean;
}

function rowOf({ end, isMainland, usesBalance }: Ended): keyof typeof steps {
  if (end === 'unknown' || end === 'putOff') return end;
  // Abroad, the list of orders lacks some ways to pay.
  if (end !== 'cancelled' || !isMainland) return 'failed';
  // The customer was asked whether to pay the rest, and the order's time may be up by now.
  return usesBalance ? 'putOff' : end;
}

/** What follows a payment that hasn't succeeded. */
export const afterPayment = (payment: Ended, place: Whereabouts): Step =>
  steps[rowOf(payment)][place];
