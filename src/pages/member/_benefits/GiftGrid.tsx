import { observer } from 'mobx-react-lite';
import type { NebbixCardOffer } from '#/api/records/membership';
import { memberTexts } from '#/texts/member';
import { openingGifts } from './gifts';
import { IconGrid } from './IconGrid';

interface Props {
  gifts: NebbixCardOffer['coupons'];
  onOpen?: (index: number) => void;
}

/** Coupons that come with the purchase of a membership. */
export const GiftGrid = observer(({ gifts, onOpen }: Props) => {
  const items = openingGifts.slice(0, gifts.length).map(({ icon, mark }, index) => ({
    ...gifts[index],
    icon: `/img/my/member_benefits/icon_gift_${icon}.png`,
    mark: mark && memberTexts[mark],
  }));
  return <IconGrid items={items} onOpen={onOpen} />;
});
