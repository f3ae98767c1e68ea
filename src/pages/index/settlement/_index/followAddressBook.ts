import { tell } from '#/adapter/feedback';
import { getAddressListNew } from '#/api/address';
import type { DeliveryAddress } from '#/api/records/address';
import { placeText, receiverText } from '#/lang/receiver';
import { checkoutTexts } from '#/texts/checkout';
import type { Checkout } from './context';
import type { MallShare } from './MallShare';
import type { TeaShare } from './TeaShare';

const wordsOf = (address?: DeliveryAddress) =>
  address && `${placeText(address)} ${receiverText(address)}`;

/**
 * Updates the chosen addresses, which may have been changed or deleted in another window.
 * Returns whether they were still correct, and tells the customer if they weren't.
 */
export async function followAddressBook(
  { stores, isParty, seckillNo }: Checkout,
  tea: TeaShare,
  mall: MallShare,
) {
  const { shoppingBagStore: bags, user } = stores;
  const chosen = () =>
    [
      tea.items.length ? tea.zolveaAddress : null,
      mall.items.length ? mall.mallAddress : null,
    ].filter((address) => !!address);
  // Group orders and flash sales have address books of their own.
  if (isParty || seckillNo !== undefined || !chosen().length || !user.isMember) return true;
  const { code, data } = await getAddressListNew({ ...user.userLocation, shop_id: bags.shop.id });
  if (code !== 0 || !data) return true;
  const { addressList: book } = data;
  const latest = ({ id }: DeliveryAddress) => book.find((address) => address.id === id);
  const gone = chosen().filter((address) => !latest(address));
  if (chosen().every((address) => wordsOf(latest(address)) === wordsOf(address))) return true;
  for (const { id } of gone) bags.forgetAddress(id);
  bags.followAddresses(book);
  tell(gone.length ? checkoutTexts.addressGone : checkoutTexts.addressChanged, 3000);
  return false;
}
