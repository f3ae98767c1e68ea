import type { ShopRegion } from '#/api/records/shop';
import { roundToCents } from '../sums';

export type Region = ShopRegion;

/** Factors from yuan to the local currency, and the steps to which prices are rounded. */
const levels: Record<Region, { factor: number; step: number; reducedStep: number }> = {
  CN: { factor: 1, step: 0.5, reducedStep: 0.1 },
  HK: { factor: 1.6, step: 1, reducedStep: 0.1 },
  MO: { factor: 1.6, step: 1, reducedStep: 0.1 },
  SG: { factor: 0.32, step: 0.1, reducedStep: 0.1 },
  JP: { factor: 28, step: 10, reducedStep: 1 },
};

/** Japanese tax rates for eating in and for taking away. Prices elsewhere include no tax. */
const taxes = { eaten: 0.1, taken: 0.08 };

/** Rounds hundredths of a yen to whole ones. */
export const wholeYen = (amount: number) => Math.round(amount / 100) * 100;

/** Rounds hundredths to the smallest coin of a region. */
export const toCoins = (amount: number, region: Region) =>
  region === 'JP' ? wholeYen(amount) : Math.round(amount);

const toStep = (amount: number, step: number) =>
  roundToCents(Math.round(roundToCents(amount) / step) * step);

export interface RegionPrice {
  price: number;
  untaxed: number;
  takenAway: number;
}

/** `share` is the part of the price that remains after a discount. */
export function priceIn(region: Region, yuan: number, share = 1): RegionPrice {
  const { factor, step, reducedStep } = levels[region];
  const listed = toStep(yuan * factor, step);
  const untaxed = share === 1 ? listed : toStep(listed * share, reducedStep);
  if (region !== 'JP') return { price: untaxed, untaxed, takenAway: untaxed };
  return {
    price: Math.round(untaxed * (1 + taxes.eaten)),
    untaxed,
    takenAway: Math.round(untaxed * (1 + taxes.taken)),
  };
}

export const taxRates = (region: Region) =>
  region === 'JP' ? { tax_rate: taxes.eaten, take_self_rate: taxes.taken } : {};
