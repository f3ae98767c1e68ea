import type { getAddressListNew } from '../../src/api/address';
import type { checkProductsStock } from '../../src/api/mall';
import type { checkPhoneBindState, judgeAgreement } from '../../src/api/member';
import type { getOrderPeriod } from '../../src/api/order';
import type { checkPartyOrderNo, creatPartyOrderNo, updatePartyOrder } from '../../src/api/party';
import type { DeliveryAddress } from '../../src/api/records/address';
import type { collectFormId } from '../../src/api/user';
import { type MemberCall, Refusal, type Routes } from '../routes';
import { words } from '../wording';
import { aroundTheCorner } from '../world/addresses';
import { readerAt } from '../world/orders/tea';
import { cityAt, metresBetween, placeOf } from '../world/shops/places';
import { isInReach } from '../world/shops/shops';
import { slotsOf } from '../world/shops/slots';

const portal = '/api/service-portal/vip';
const party = '/api/service-order/vip/spell';

const partyOver = words(
  '拼单已结束',
  '拼單已結束',
  'This group order is over',
  'このグループ注文は終了しました',
);
const mustSign = words(
  '请先同意用户协议',
  '請先同意用戶協議',
  'Please accept the agreement first',
  '先に利用規約に同意してください',
);

/** Address books know these cities by older codes. */
const olderCodes: Record<string, string> = { '156810000': '1852', '156820000': '1853' };

/** An address as the customer sees it from where they are, or from the shop where they order. */
function seen(address: DeliveryAddress, { world, query, say, customer }: MemberCall) {
  const location = `${address.longitude},${address.latitude}`;
  const [here, there] = [placeOf(`${query.longitude},${query.latitude}`), placeOf(location)];
  const shop = world.shops.find(query.shop_id, { say, customer, location });
  const city = cityAt(location);
  return {
    ...address,
    city_code: city && (olderCodes[city.code] ?? city.code),
    distance: here && there ? metresBetween(here, there) : 0,
    same_city: !!city && city === cityAt(`${query.longitude},${query.latitude}`),
    ...(shop && { is_out_of_distance: !isInReach(shop) }),
  };
}

/** What surrounds an order: where it goes, when, and with whom. */
export default function orderingRoutes(routes: Routes) {
  routes.get<typeof getAddressListNew>(`${portal}/v2/addresses-takeaway`, (call) => {
    const { world, query, customer, say } = call;
    const location = `${query.longitude},${query.latitude}`;
    const city = cityAt(location);
    const nearest = world.shops.closest({ say, location });
    return {
      addressList: world.addresses
        .of(customer)
        .map((address) => seen(address, call))
        .sort((a, b) => a.distance - b.distance),
      locationInfo: city
        ? {
            province: say(city.province),
            city: say(city.name),
            markPosition: nearest?.address ?? '',
          }
        : null,
    };
  });

  routes.post<typeof getOrderPeriod>(
    `${portal}/shop/appointment/selectShopAppiontemtTimeDetail`,
    (call) => {
      const { world, body } = call;
      const reader = readerAt(world, call, body.shopId);
      if (!reader) return [];
      const bookableOn = (day: string) => world.menus.bookableOn(day, reader);
      return slotsOf(reader.shop, body, world.clock.now(), bookableOn);
    },
  );

  routes.post<typeof creatPartyOrderNo>(`${party}/create`, ({ world, customer, body }) =>
    world.parties.start(customer, body),
  );

  routes.get<typeof checkPartyOrderNo>(`${party}/check`, ({ world, customer }) =>
    world.parties.runningOf(customer),
  );

  /** Only who started it moves it to another shop. */
  routes.post<typeof updatePartyOrder>(`${party}/update`, ({ world, customer, body }) => {
    const running = world.parties.byId(body.unique_id);
    if (running?.master !== customer) throw new Refusal(4008, partyOver);
    world.parties.move(running, body);
    return null;
  });

  routes.get<typeof judgeAgreement>('/api/event/:id', ({ world, customer }) => {
    if (world.asksForSignatures && !world.signatures.has(customer)) {
      throw new Refusal(1251, mustSign);
    }
    return null;
  });

  routes.get<typeof checkPhoneBindState>(
    '/api/service-member/vip/user/alipay/phone/binding-status',
    ({ customer }) => ({ status: 1, phone: customer.record.phone }),
  );

  routes.openPost<typeof collectFormId>('/api/service-order/vip/alipay/formid/save', () => null);

  routes.openGet<typeof checkProductsStock>(
    '/api/service-mall-portal/item/query/item/stock',
    ({ world, query }) =>
      Object.fromEntries(
        (query.barcodeList ?? '')
          .split(',')
          .filter(Boolean)
          .map((barcode) => [barcode, world.stockOf(barcode)]),
      ),
  );

  routes.control('/addresses', ({ world, body }) => {
    const { phone, ...address } = body;
    const customer = world.customers.byContact({ phone });
    if (!customer) throw new Error(`Nobody has the phone number ${phone}`);
    return world.addresses.add(customer, { ...aroundTheCorner(customer), ...address });
  });

  routes.control('/stock', ({ world, body }) => {
    for (const [barcode, pieces] of Object.entries<number>(body)) world.scarce.set(barcode, pieces);
  });
}
