/** What the customer writes of an address. */
export interface AddressForm {
  name: string;
  phone: string;
  sex: 'male' | 'female';
  is_default: 0 | 1;
  /** The place: a building, a street. */
  address: string;
  /** The place with its province, city and street. */
  complete_address: string;
  /** Floor and door. */
  description: string;
  latitude: string;
  longitude: string;
  /** The map service's codes of the city and the district. */
  citycode: string;
  ad_code: string;
  country: string;
  province: string;
  city: string;
  /** How the address came about; 1: in this app. */
  addressChannel: number;
}

export interface AddressUpdate extends AddressForm {
  id: number;
  addr_no: string;
}

export interface DeliveryAddress
  extends Omit<AddressForm, 'latitude' | 'longitude' | 'addressChannel'> {
  id: number;
  /** Its key in the address book of the flash sales. */
  addr_no?: string;
  latitude: number | string;
  longitude: number | string;
  /** What was written as `addressChannel`. */
  address_channel?: number;
  city_code?: number | string;
  /** Metres from the customer. */
  distance?: number;
  /** The shop that was asked for doesn't deliver there. */
  is_out_of_distance?: boolean;
  /** In the city where the customer is. */
  same_city?: boolean;
  /** 2: the position doesn't fit the address, which can't be used until it is `maintained`. */
  deviate_status?: number;
  maintained?: boolean;
}

export interface AddressBook {
  /** Nearest first. */
  addressList: DeliveryAddress[];
  /** Where the customer is, if that is known. */
  locationInfo?: LocationInfo | null;
}

export interface LocationInfo {
  province: string;
  city: string;
  /** The place as people call it. */
  markPosition: string;
}
