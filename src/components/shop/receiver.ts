import type { DeliveryAddress } from '../../api/records/address';
import { LangStore } from '../../store/lang';

/** "Li (Ms) 13800000001" */
export function receiverText({ name, sex, phone }: DeliveryAddress, isLady = sex === 'female') {
  const { common_receiver_female, common_receiver_male } = LangStore.getLang('', 'common');
  const text = isLady ? common_receiver_female : common_receiver_male;
  return LangStore.template(text, { name, phone });
}
