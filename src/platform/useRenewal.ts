import { useState } from 'react';

/** Milliseconds within which a page that ends twice needs more memory than the phone has. */
const atOnce = 30_000;

/**
 * Phones end web pages to save memory, mostly while the customer is in another app. Android can't load
 * anything in the old view then, so that a new one has to take its place. Returns the view's key, and what
 * to call when its page has ended. If it ends again at once, `giveUp` is called; by default, the view is
 * renewed a while later.
 */
export function useRenewal(giveUp?: () => void): [key: number, renew: () => void] {
  const [renewedAt, setRenewedAt] = useState(0);
  const renewNow = () => setRenewedAt(Date.now());
  const renew = () => {
    const wait = renewedAt + atOnce - Date.now();
    if (wait <= 0) renewNow();
    else if (giveUp) giveUp();
    else setTimeout(renewNow, wait);
  };
  return [renewedAt, renew];
}
