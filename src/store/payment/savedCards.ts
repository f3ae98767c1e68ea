import { fetchCreditCards, getFirstDataCardList } from '#/api/payment';
import { stores } from '../registry';
import type { PaymentRegion } from './methods';

/** Asks for the bank cards that the customer has saved with the region's acquirer; undefined if it has none. */
export async function fetchSavedCards(region: PaymentRegion) {
  if (region === 'SING_GA_PORE') return getFirstDataCardList('SGD');
  if (region !== 'HONG_KONG') return undefined;
  const { id: userId } = await stores.user.identify();
  return fetchCreditCards({ userId, currency: 'HKD' });
}
