import { runInAction } from 'mobx';
import { askModal } from '#/adapter/feedback';
import { money, phoneCurrency } from '#/adapter/money';
import { Navigator } from '#/adapter/navigate';
import { isStill, session } from '#/adapter/session';
import { routes } from '#/config/routes';
import { currentFrame } from '#/framework/frame';
import { labelText, together } from '#/lang/phrases';
import { mergeSame, ofMember } from '#/rules/bag/changes';
import { type InvalidBagEntry, nameOf, type Repriced } from '#/rules/bag/check';
import type { TeaBagItem } from '#/rules/bag/records';
import { taxNote } from '#/rules/bag/taxNote';
import { chosenPrices, unitPrice } from '#/rules/bag/unitPrice';
import { bagTexts } from '#/texts/bag';
import type { TeaBag } from './bag';
import { tellGone } from './notices';

interface Options {
  isParty?: boolean;
  isShared?: boolean;
}

/** Tells why entries have left the bag. Those that only have a new price can return at it. */
export async function tellRemoved(
  bag: TeaBag,
  removed: readonly InvalidBagEntry[],
  { isParty, isShared }: Options,
) {
  const gone = removed.filter(({ repriced }) => !repriced).map(({ name }) => name);
  const repriced = removed.flatMap((entry) => entry.repriced ?? []);
  if (repriced.length) {
    const page = currentFrame();
    await offerAgain(bag, repriced, !isShared);
    const hasStayed = currentFrame() === page;
    if (!isParty && !gone.length && hasStayed) Navigator.tab(routes.menu);
  }
  tellGone(gone, { leadsToMenu: !isParty });
}

async function offerAgain(bag: TeaBag, repriced: readonly Repriced[], canReturn: boolean) {
  const { shop, shownTax } = bag.terms;
  const paid = (item: TeaBagItem, around?: number) => {
    const price = chosenPrices(item);
    return together(
      money(unitPrice(price, shownTax).paid, shop.currency, 'short', around),
      taxNote(unitPrice(price, 'inShop').paid, shownTax, shop.currency, around),
    );
  };
  const lines = repriced.map(({ from, to }) => {
    // The price in another shop may be in another currency, and its discount may not apply here.
    const price =
      from.shopId === shop.id ? `${paid(from)} → ${paid(to)}` : paid(ofMember(to), phoneCurrency());
    return labelText(nameOf(to), price);
  });
  const ask = () =>
    askModal({
      title: bagTexts.newPrices,
      content: [...new Set(lines)].join('\n'),
      showCancel: canReturn,
      confirmText: canReturn ? bagTexts.takeAgain : undefined,
    });
  const page = currentFrame();
  const { customerId } = session();
  let isWanted = await ask();
  // While another question was open, this one may have closed with its page, unread.
  const isUnread = isWanted === undefined && currentFrame() !== page && isStill(customerId);
  if (isUnread) isWanted = await ask();
  const isTaken = isWanted && canReturn && bag.terms.shop.id === shop.id;
  const asked = new Set(repriced.map(({ to }) => to.uniqueId));
  runInAction(() => {
    // What was paid meanwhile is no longer there.
    const left = bag.repriced.filter(({ uniqueId }) => asked.has(uniqueId));
    bag.repriced = bag.repriced.filter(({ uniqueId }) => !asked.has(uniqueId));
    if (!isTaken) return;
    const again = left.map((item) => ofMember({ ...item, shopId: shop.id ?? 0 }));
    bag.select(...again.map(({ uniqueId }) => uniqueId));
    bag.change(mergeSame([...again, ...bag.list]));
  });
  if (isTaken) void bag.offers.refresh();
}
