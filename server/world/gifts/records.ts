/*
 * Turns gifts and their orders into the records that the app reads, without storing or changing
 * anything. The caller passes in what varies: the current time, a function that counts the pieces
 * left, and a Reader for language, time zone and picture address. List entries, product pages and
 * exchange records share the same name and picture fields, and the product page builds on the list
 * entry. Coupons and parcels take different branches throughout, depending on whether the gift has
 * a `talk`.
 */
import type {
  GiftChoice,
  GiftOrderStatus,
  PointsMallExchangeRecord,
  PointsMallGiftEntry,
  PointsMallOrderDetail,
  PointsMallProduct,
} from '#/api/records/pointsMall';
import type { Call } from '../../routes';
import { words } from '../../wording';
import type { NewAddress } from '../addresses';
import type { Coupon } from '../coupons';
import type { Customer } from '../customers';
import { say as wording } from '../menu/words';
import { stopsOf } from '../parcels';
import { type CouponTalk, type GiftRow, type Variant, variantsOf } from './catalogue';

// Records of gifts and exchanges, as the app reads them

export interface GiftOrder {
  id: number;
  no: string;
  customer: Customer;
  gift: GiftRow;
  variant?: Variant;
  at: number;
  /**
   * An exchange sets either this or the address: coupons go to the account, other gifts to an
   * address.
   */
  coupon?: Coupon;
  address?: NewAddress;
  /**
   * This time and arrivesAt are set at the exchange and usually lie in the future; the status
   * comes from comparing them with the clock.
   */
  sentAt: number;
  arrivesAt: number;
  canceledAt?: number;
}

/**
 * The order of the tests matters. Cancelling wins over all times, and arrival is tested before
 * sending because an arrived parcel has also been sent. With sending after 2 hours and arrival
 * after 45, the status is 3 at 1 hour, 4 at 2 hours and 5 at 45.
 */
export const statusOf = (
  { sentAt, arrivesAt, canceledAt }: GiftOrder,
  now: number,
): GiftOrderStatus => (canceledAt ? 6 : now >= arrivesAt ? 5 : now >= sentAt ? 4 : 3);

/** The reader's language and time zone, and the address of the CDN. */
export interface Reader extends Pick<Call, 'say' | 'localTime'> {
  cdn: string;
}

const sending = words(
  '免运费，约两天送达。',
  '免運費，約兩天送達。',
  'We send it to you for free. It takes about two days.',
  '送料無料。2日ほどでお届けします。',
);
const courier = words('快递', '速遞', 'Courier', '宅配便');
const limited = (limit: number) =>
  words(
    `每人限兑${limit}次`,
    `每人限兌${limit}次`,
    `${limit} per member`,
    `お一人様${limit}回まで`,
  );
const couponWord = words('优惠券', '優惠券', 'Coupon', 'クーポン');
/** The coupons are in yuan, so they are valid only in the mainland. */
const mainlandShops = words(
  '中国内地所有门店',
  '中國內地所有店舖',
  'All shops in mainland China',
  '中国本土の全店舗',
);
const days = words('天', '日', 'day(s)', '日間');

/**
 * Takes the last part of the path: "a/b/cup" becomes "cup.png".
 */
const fileOf = (picture: string) => `${picture.split('/').at(-1)}.png`;

/**
 * The picture is split in two: for "a/b/cup", http_url ends in "/img/a/b" and image_url is
 * "cup.png".
 */
const faceOf = (gift: GiftRow, { say, cdn }: Reader) => ({
  name: say(wording(gift.name)),
  http_url: `${cdn}/img/${gift.picture.split('/').slice(0, -1).join('/')}`,
  image_url: fileOf(gift.picture),
});

/**
 * image_url has to follow the spread, as it replaces the one from faceOf with a form that starts
 * with a slash.
 */
export const entryOf = (gift: GiftRow, store: number, reader: Reader): PointsMallGiftEntry => ({
  ...faceOf(gift, reader),
  id: gift.id,
  score: gift.score,
  store,
  image_url: `/${fileOf(gift.picture)}`,
  mall_type: gift.talk ? 1 : 2,
});

/**
 * A variant holds one index per option, in the order of the gift's choices. An index without a
 * matching value is left out, and no variant gives an empty list.
 */
const choicesOf = (
  { choices = [] }: GiftRow,
  variant: Variant | undefined,
  { say }: Reader,
): GiftChoice[] =>
  (variant?.values ?? []).flatMap((index, option) => {
    const choice = choices[option];
    const value = choice?.values[index];
    return choice && value
      ? [{ name: say(wording(choice.name)), value: say(wording(value.name)) }]
      : [];
  });

/**
 * For gift 510, the third value of the second option is 51000 + 10 + 3 = 51013. Ids stay distinct
 * for up to ten options with up to ten values each.
 */
const valueId = (gift: GiftRow, option: number, index: number) =>
  gift.id * 100 + option * 10 + index + 1;

function optionsOf(
  gift: GiftRow,
  leftOf: (variant: Variant) => number,
  reader: Reader,
): Partial<PointsMallProduct> {
  const { say } = reader;
  const variants = variantsOf(gift);
  // Each key joins the ids of the variant's values in the order of the options, such as
  // "51001,51011". The specification below uses the same ids, so a choice of values leads to its
  // variant.
  const skus = variants.map((variant) => [
    variant.values.map((index, option) => valueId(gift, option, index)).join(','),
    {
      id: variant.id,
      store: leftOf(variant),
      specification: choicesOf(gift, variant, reader),
    },
  ]);
  // Without variants, `skus` is an empty array instead of an object.
  return {
    is_specification: Number(variants.length > 0),
    skus: variants.length ? Object.fromEntries(skus) : [],
    specification: (gift.choices ?? []).map(({ name, values }, option) => ({
      name: say(wording(name)),
      value: values.map((value, index) => ({
        id: valueId(gift, option, index),
        value: say(wording(value.name)),
      })),
    })),
  };
}

/**
 * The second number of `days` is one less than the days shown: 6 gives 7, and a coupon without
 * `days` gets 29 + 1 = 30. Texts that the coupon lacks stay undefined.
 */
const couponTalkOf = (talk: CouponTalk, { say }: Reader): Partial<PointsMallProduct> => ({
  type: say(couponWord),
  type_num: talk.type_num,
  period_type: 1,
  period_day: (talk.coupon.days?.[1] ?? 29) + 1,
  unit_time: say(days),
  cut: talk.cut && say(talk.cut),
  enough: talk.enough && say(talk.enough),
  cname: talk.cname && say(talk.cname),
  buy: talk.buy,
  fee: talk.fee,
  discount: talk.discount,
  product_limit: talk.products ? say(talk.products) : 1,
  shop_limit: say(mainlandShops),
  use_limit: talk.use_limit ?? 0,
  content_text: say(talk.how),
});

/** A gift on its own page. `leftOf` counts the pieces of one variant, or of all. */
export function detailOf(
  gift: GiftRow,
  isForThem: boolean,
  leftOf: (variant?: Variant) => number,
  reader: Reader,
): PointsMallProduct {
  const { say } = reader;
  const about = say(wording(gift.about));
  const paragraph = (text: string, style = '') => ({
    name: 'p',
    attrs: { style },
    children: [{ type: 'text', text }],
  });
  // Later fields replace earlier ones: image_url goes back to the form without a slash that
  // entryOf had changed. Parcels get their description as a JSON string of paragraphs, coupons as
  // plain text.
  return {
    ...entryOf(gift, leftOf(), reader),
    ...optionsOf(gift, leftOf, reader),
    image_url: fileOf(gift.picture),
    image_gallery: [fileOf(gift.picture)],
    gray_flag: isForThem ? 1 : 0,
    limitMsg: gift.limit ? say(limited(gift.limit)) : '',
    ...(gift.talk
      ? { ...couponTalkOf(gift.talk, reader), remark: about }
      : {
          analytic_remark: JSON.stringify([
            paragraph(about),
            paragraph(say(sending), 'font-size:12px;color:#706B65'),
          ]),
        }),
  };
}

/** `period` is the time in which a coupon is valid; undefined for parcels. */
export function recordOf(
  order: GiftOrder,
  now: number,
  period: { period_start: string; period_end: string } | undefined,
  reader: Reader,
): PointsMallExchangeRecord {
  const { id, gift, variant, at } = order;
  // With a period, the record shows its dates, changed from "2026.12.23" to "2026-12-23". Without
  // one, it shows the parcel's status and the chosen variant.
  return {
    ...faceOf(gift, reader),
    id: String(id),
    score: gift.score,
    mall_type: gift.talk ? 1 : 2,
    exchange_time: reader.localTime(at),
    ...(period
      ? {
          period_start: period.period_start.replaceAll('.', '-'),
          period_end: period.period_end.replaceAll('.', '-'),
        }
      : { status: statusOf(order, now), specifications: choicesOf(gift, variant, reader) }),
  };
}

/** An exchange whose gift is sent by parcel. */
export function parcelOf(order: GiftOrder, now: number, reader: Reader): PointsMallOrderDetail {
  const { say, localTime } = reader;
  const { id, no, gift, variant, at, address, sentAt, arrivesAt } = order;
  const status = statusOf(order, now);
  // False for cancelled parcels as well as waiting ones, so neither gets a courier, a parcel
  // number or traces.
  const hasLeft = status === 4 || status === 5;
  const stops = hasLeft ? stopsOf({ at: sentAt, takenAt: arrivesAt }, now) : [];
  // Order 8001 gets the parcel number "ZP208001". Spreading `false` adds no fields, and empty
  // parts of the address are skipped so that no stray space remains.
  return {
    order: {
      ...faceOf(gift, reader),
      no,
      status,
      specifications: choicesOf(gift, variant, reader),
      express: {
        ...(hasLeft && { shipper: say(courier), no: `ZP20${id}` }),
        address: [address?.complete_address, address?.description].filter(Boolean).join(' '),
        name: address?.name,
        phone: address?.phone,
        createdAt: localTime(at),
      },
    },
    traces: stops.map((stop) => ({ datetime: localTime(stop.at), remark: say(stop.about) })),
  };
}
