import { flag, listFrom, number, recordOf } from '#/utils/shape';

export interface AddressForm {
  name: string;
  phone: string;
  sex: 'male' | 'female';
  is_default: 0 | 1;
  /** Building or street. */
  address: string;
  /** The address with its province, city and street. */
  complete_address: string;
  /** Floor and door number. */
  description: string;
  latitude: string;
  longitude: string;
  /** City and district codes of the map service. */
  citycode: string;
  ad_code: string;
  country: string;
  province: string;
  city: string;
  /** How the address was created; 1: in this app. */
  addressChannel: number;
}

export interface AddressUpdate extends AddressForm {
  id: number;
  addr_no: string;
}

export interface DeliveryAddress
  extends Omit<AddressForm, 'latitude' | 'longitude' | 'addressChannel'> {
  id: number;
  /** Key in the address book of the flash sales. */
  addr_no?: string;
  latitude: number | string;
  longitude: number | string;
  /** Called `addressChannel` in `AddressForm`. */
  address_channel?: number;
  city_code?: number | string;
  /** Metres from the customer. */
  distance?: number;
  /** The requested shop doesn't deliver there. */
  is_out_of_distance?: boolean;
  /** In the city where the customer is. */
  same_city?: boolean;
  /** 2: the position doesn't match the address, which can't be used until it is `maintained`. */
  deviate_status?: number;
  maintained?: boolean;
}

const addressKeptBy = (key: 'id' | 'addr_no') =>
  recordOf<DeliveryAddress>(
    {
      id: 0,
      addr_no: '',
      name: '',
      phone: '',
      sex: 'male',
      is_default: 0,
      address: '',
      complete_address: '',
      description: '',
      latitude: '',
      longitude: '',
      citycode: '',
      ad_code: '',
      country: '',
      province: '',
      city: '',
      city_code: '',
      address_channel: 1,
      distance: number,
      is_out_of_distance: flag,
      same_city: flag,
      deviate_status: 1,
      maintained: false,
    },
    key,
  );

export const addressIn = addressKeptBy('id');
/** Addresses of the flash sales, which have `addr_no` as their key. */
export const saleAddressesIn = listFrom(addressKeptBy('addr_no'));

export interface AddressBook {
  /** Nearest first. */
  addressList: DeliveryAddress[];
  /** The customer's position, if it is known. */
  locationInfo?: LocationInfo | null;
}

export interface LocationInfo {
  province: string;
  city: string;
  /** Common name of the place. */
  markPosition: string;
}

export const addressBookIn = recordOf<AddressBook>(
  {
    addressList: listFrom(addressIn),
    // Without a known location the server sends the text "null".
    locationInfo: recordOf<LocationInfo>({ province: '', city: '', markPosition: '' }),
  },
  'addressList',
);
