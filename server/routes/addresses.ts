import type {
  createAddress,
  deleteAddress,
  getAddressListNew,
  getLastAdress,
  updateAddress,
  updateUseAdress,
} from '#/api/address';
import type { AddressForm, DeliveryAddress } from '#/api/records/address';
import type {
  createSeckillAddress,
  deleteSeckillAddress,
  getSeckillAddressList,
  updateSeckillAddress,
} from '#/api/seckill';
import type { getClosetStoreWithAddress } from '#/api/shop';
import { type MemberCall, Refusal, type Routes } from '../routes';
import { words } from '../wording';
import { aroundTheCorner, type NewAddress } from '../world/addresses';
import { toPlane } from '../world/map/plane';
import { sightsAround } from '../world/map/town';
import { cityAt, metresBetween, placeOf } from '../world/shops/places';
import { isInReach } from '../world/shops/shops';

const portal = '/api/service-portal/vip';
const member = '/api/service-member/vip/addresses';
const sales = '/api/service-seckill/vip/seckill/address';
const parcels = '/api/service-mall-portal/item/last/address';

const incomplete = words(
  '地址不完整',
  '地址不完整',
  'The address is incomplete',
  '住所が不完全です',
);
const unknown = words(
  '地址不存在',
  '地址不存在',
  'This address no longer exists',
  'この住所は存在しません',
);

/** Addresses use older codes for Hong Kong and Macau. */
const olderCodes: Record<string, string> = { '156810000': '1852', '156820000': '1853' };

/** Adds the distance from the customer, and whether the chosen shop delivers there. */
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

const needed = [
  'name',
  'phone',
  'address',
  'complete_address',
  'description',
  'latitude',
  'longitude',
] as const;

/** Checks and cleans up the customer's input. */
function written(form: Partial<AddressForm>): NewAddress {
  const text = (field: keyof AddressForm) => String(form[field] ?? '').trim();
  const place = placeOf(`${text('longitude')},${text('latitude')}`);
  if (!place || needed.some((field) => !text(field))) throw new Refusal(1240, incomplete);
  return {
    name: text('name'),
    phone: text('phone'),
    sex: form.sex === 'female' ? 'female' : 'male',
    is_default: form.is_default === 1 ? 1 : 0,
    address: text('address'),
    complete_address: text('complete_address'),
    description: text('description'),
    latitude: text('latitude'),
    longitude: text('longitude'),
    citycode: text('citycode'),
    ad_code: text('ad_code'),
    country: text('country'),
    province: text('province'),
    city: text('city'),
    address_channel: Number(form.addressChannel) || 1,
  };
}

function known<Address>(address: Address | undefined): Address {
  if (!address) throw new Refusal(1241, unknown);
  return address;
}

/** Ids in the flash sales' address book begin with "FS". */
const numberOf = ({ id }: DeliveryAddress) => `FS${id}`;
const idOf = (number: unknown) => String(number).replace(/^FS/, '');

export default function addressRoutes(routes: Routes) {
  routes.get<typeof getAddressListNew>(`${portal}/v2/addresses-takeaway`, (call) => {
    const { world, query, customer, say } = call;
    const location = `${query.longitude},${query.latitude}`;
    const city = cityAt(location);
    const here = placeOf(location);
    const nearest = here && sightsAround(toPlane(here), 3)[0];
    return {
      addressList: world.addresses
        .of(customer)
        .map((address) => seen(address, call))
        .sort((a, b) => a.distance - b.distance),
      locationInfo: city
        ? {
            province: say(city.province),
            city: say(city.name),
            markPosition: nearest ? say(nearest.name) : '',
          }
        : null,
    };
  });

  routes.post<typeof createAddress>(member, ({ world, customer, body }) => {
    world.addresses.add(customer, written(body));
    return null;
  });

  routes.post<typeof updateAddress>(`${member}/update/:id`, ({ world, customer, params, body }) => {
    const address = known(world.addresses.find(customer, params.id));
    world.addresses.replace(customer, address, written(body));
    return null;
  });

  routes.post<typeof deleteAddress>(`${member}/delete/:id`, ({ world, customer, params }) => {
    world.addresses.remove(customer, known(world.addresses.find(customer, params.id)));
    return null;
  });

  /** Shops that deliver to a location. */
  routes.get<typeof getClosetStoreWithAddress>(
    `${portal}/addresses`,
    ({ world, query, say, customer }) => {
      const location = `${query.longitude},${query.latitude}`;
      if (!placeOf(location)) throw new Refusal(1240, incomplete);
      return world.shops.deliveringTo({ say, customer, location });
    },
  );

  // The flash sales

  routes.get<typeof getSeckillAddressList>(`${sales}/list`, (call) =>
    call.world.saleAddresses.of(call.customer).map((address) => ({
      ...seen(address, call),
      addr_no: numberOf(address),
      // Parcels have no limit of distance.
      is_out_of_distance: false,
    })),
  );

  routes.post<typeof createSeckillAddress>(`${sales}/new`, ({ world, customer, body }) => {
    world.saleAddresses.add(customer, written(body));
    return null;
  });

  routes.post<typeof updateSeckillAddress>(`${sales}/edit`, ({ world, customer, body }) => {
    const address = known(world.saleAddresses.find(customer, idOf(body.addr_no)));
    world.saleAddresses.replace(customer, address, written(body));
    return null;
  });

  routes.post<typeof deleteSeckillAddress>(`${sales}/delete`, ({ world, customer, body }) => {
    const address = known(world.saleAddresses.find(customer, idOf(body.addrNo)));
    world.saleAddresses.remove(customer, address);
    return null;
  });

  // The department store

  routes.get<typeof getLastAdress>(
    `${parcels}/get`,
    ({ world, customer }) => world.addresses.lastParcel(customer) ?? null,
  );

  routes.post<typeof updateUseAdress>(`${parcels}/update`, ({ world, customer, body }) => {
    const address = known(world.addresses.find(customer, body.addressId));
    world.addresses.sendParcel(customer, address);
    return null;
  });

  routes.control('/addresses', ({ world, body }) => {
    const { phone, ...address } = body;
    const customer = world.customers.named({ phone });
    return world.addresses.add(customer, { ...aroundTheCorner(customer), ...address });
  });
}
