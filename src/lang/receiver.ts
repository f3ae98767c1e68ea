import type { DeliveryAddress } from '#/api/records/address';
import { commonTexts } from '#/texts/common';
import { LangStore } from './langStore';

interface Receiver extends Partial<Pick<DeliveryAddress, 'name' | 'phone'>> {
  sex?: string;
}

/** The place on the map and the door: "海岸公寓3栋1202". */
export const placeText = ({
  address,
  description,
}: Partial<Pick<DeliveryAddress, 'address' | 'description'>>) =>
  [address, description].filter(Boolean).join(' ');

/** A recipient without a title: "李悦 13800000001", "佐藤様 09012345678". */
export const contactText = (name?: string, phone?: string) =>
  [name && LangStore.template(commonTexts.untitled, { name }), phone].filter(Boolean).join(' ');

/** The recipient, as far as known: "李悦(女士) 13800000001", "Ms Li 13800000001". */
export function receiverText({ name, sex, phone = '' }: Receiver, isLady = sex === 'female') {
  if (!name || !commonTexts.titled) return contactText(name, phone);
  const { common_lady, common_sir } = LangStore.getLang('');
  const title = isLady ? common_lady : common_sir;
  return `${LangStore.template(commonTexts.titled, { name, title })} ${phone}`.trim();
}
