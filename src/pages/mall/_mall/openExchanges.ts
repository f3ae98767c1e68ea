import { getCurrentLanguage } from '#/adapter/languageUtil';
import { isStill, session } from '#/adapter/session';
import { getMallOrder } from '#/api/pointsMall';
import type { PointsMallExchangeRecord } from '#/api/records/pointsMall';
import { serverTime } from '#/api/serverTime';
import { localStorageKeys } from '#/config/names';
import { getStorage, getStorageInfo, removeStorage, setStorage } from '#/platform/storageUtil';
import { early, late } from '#/rules/checkout/askedOrder';
import { making } from '#/store/orders/findNumber';
import { rest } from '#/utils/asyncUtil';
import { like } from '#/utils/shape';
import { getDateObject } from '#/utils/timeUtils';

export type GiftId = number | string;

/**
 * How a gift appears in the exchange records. The name depends on the language, unless they keep the Chinese
 * one. The picture doesn't, but several gifts may share it.
 */
export interface Face {
  name: string;
  image_url: string;
  /** Price in points. */
  score?: number;
}

/** An exchange of points that was requested, and whose end the customer doesn't know yet. */
export interface OpenExchange extends Face {
  gift: number;
  customerId: number;
  /** Language of the name. */
  lang: string;
  /** Times of its first and its latest request by the server's clock. */
  since: number;
  at: number;
  /** Ids of the latest records before the exchange; undefined if they are unknown. */
  before?: string[];
}

const shape = like<OpenExchange>({
  gift: 0,
  customerId: 0,
  lang: '',
  since: 0,
  at: 0,
  name: '',
  image_url: '',
});

/** Each gift has a key of its own, so that browser windows can't overwrite each other's exchanges. */
const keysOf = (customerId: number) => `${localStorageKeys.openExchange} ${customerId} `;
const keyOf = ({ customerId, gift }: Pick<OpenExchange, 'customerId' | 'gift'>) =>
  `${keysOf(customerId)}${gift}`;

/** The customer's latest exchanges; undefined if they can't be loaded. */
async function newest() {
  const { code, data } = await getMallOrder({ page: 1 });
  return code === 0 ? data?.data : undefined;
}

export const newestIds = async () => (await newest())?.map(({ id }) => id);

/** Stored, because the server may complete an exchange after the phone has closed the app. */
export const openExchanges = {
  async all(): Promise<OpenExchange[]> {
    const start = keysOf(session().customerId);
    const keys = (await getStorageInfo())?.filter((key) => key.startsWith(start)) ?? [];
    return (await Promise.all(keys.map((key) => getStorage(key, shape)))).flatMap(
      (one) => one ?? [],
    );
  },

  of: async (gift: GiftId) =>
    (await getStorage(keyOf({ customerId: session().customerId, gift: Number(gift) }), shape)) ??
    undefined,

  /** Must be called before the request is sent. */
  begin: (exchange: OpenExchange) => setStorage(keyOf(exchange), exchange),

  /**
   * The customer hears how it has ended. Returns false if they have heard so before, or have requested it
   * again since.
   */
  async hear(exchange: OpenExchange): Promise<boolean> {
    const isOpen = (await getStorage(keyOf(exchange), shape))?.at === exchange.at;
    return isOpen && removeStorage(keyOf(exchange));
  },

  /** The customer sees these records, from the newest on. */
  async hearAll(records: PointsMallExchangeRecord[]) {
    const lang = await getCurrentLanguage();
    const seen = (await openExchanges.all()).filter((one) => recordIn(records, one, lang));
    await Promise.all(seen.map(openExchanges.hear));
  },
};

/** The server hasn't translated it: no English name has Chinese characters. */
const isUntranslated = (name: string, lang: string) => lang === 'en-US' && /[一-鿿]/.test(name);

/** `records` begin with the newest. Their names are in `lang`, unless they have stayed Chinese. */
function recordIn(records: PointsMallExchangeRecord[], exchange: OpenExchange, lang: string) {
  const { name, image_url, score, before, since } = exchange;
  const known = records.findIndex(({ id }) => before?.includes(id));
  const added = before
    ? records.slice(0, known < 0 ? undefined : known)
    : records.filter(({ exchange_time }) => getDateObject(exchange_time).getTime() > since - early);
  const isIt = (record: Face) => {
    if (record.name && lang === exchange.lang && !isUntranslated(record.name, lang))
      return record.name === name;
    const { score: paid = score } = record;
    return !!image_url && record.image_url === image_url && paid === (score ?? paid);
  };
  return added.find(isIt) ?? null;
}

/** The record of an exchange. Null if there is none yet, and undefined if the server can't tell. */
export async function recordNow(exchange: OpenExchange) {
  const lang = await getCurrentLanguage();
  const records = await newest();
  // The records of the next customer say nothing about this one's.
  if (!records || !isStill(exchange.customerId)) return undefined;
  return recordIn(records, exchange, lang);
}

/** Whether a queuing server may still handle the request, although nobody has to wait for it any more. */
export const mayBeQueued = ({ at }: OpenExchange) => Math.abs(serverTime() - at) < late;

/** The same as `recordNow`, but null only once the customer has waited long enough for the request. */
export async function endOf(exchange: OpenExchange): ReturnType<typeof recordNow> {
  const askedAt = Date.now();
  const record = await recordNow(exchange);
  // The server's time may have been unknown until this response.
  const isOver = Math.abs(serverTime(askedAt) - exchange.at) > making;
  if (record !== null || isOver) return record;
  await rest(1000);
  return endOf(exchange);
}
