import type { NebbixCardOffer } from '#/api/records/membership';
import { openingGifts } from './gifts';
import { IconGrid } from './IconGrid';

interface Props {
  gifts: NebbixCardOffer['coupons'];
  onOpen?: (index: number) => void;
}

/** What comes with the paid membership at once. */
export const GiftGrid = ({ gifts, onOpen }: Props) => (
  <IconGrid
    items={gifts.slice(0, openingGifts.length).map((gift, index) => ({
      ...gift,
      icon: `/img/my/member_benefits/icon_gift_${openingGifts[index]?.icon}.png`,
    }))}
    onOpen={onOpen}
  />
);
