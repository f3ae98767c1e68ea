import type { DeliveryAddress } from '#/api/records/address';
import { LangStore } from './langStore';
import { together } from './phrases';

interface Receiver extends Partial<Pick<DeliveryAddress, 'name' | 'phone'>> {
  sex?: string;
}

/** The place on the map and the door: "海岸公寓3栋1202". */
export const placeText = ({
  address,
  description,
}: Partial<Pick<DeliveryAddress, 'address' | 'description'>>) =>
  [address, description].filter(Boolean).join(' ');

/** The recipient, as far as known: "李悦(女士) 13800000001", "Li (Ms) 13800000001". */
export function receiverText({ name, sex, phone = '' }: Receiver, isLady = sex === 'female') {
  if (!name) return phone;
  const { common_lady, common_sir } = LangStore.getLang('');
  const title = isLady ? common_lady : common_sir;
  return `${together(name, title && `(${title})`)} ${phone}`.trim();
}
