import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import type { NebbixCardOffer } from '#/api/records/membership';
import { Block } from '#/kit/Block';
import { GiftGrid } from '#/pages/member/_benefits/GiftGrid';
import { useLang } from '#/store/context';
import { memberTexts } from '#/texts/member';
import { WelfareSwiper } from './WelfareSwiper';

/** Coupons that come with the purchase of a membership. A tap explains one. */
export const OpeningGifts = observer(({ gifts }: { gifts: NebbixCardOffer['coupons'] }) => {
  const texts = useLang('member');
  const [explained, setExplained] = useState<number>();
  return (
    <Block title={texts.member_open_gift} note={memberTexts.nebbixGiftTip}>
      <GiftGrid gifts={gifts} onOpen={setExplained} />
      <WelfareSwiper gifts={gifts} index={explained} onClose={() => setExplained(undefined)} />
    </Block>
  );
});
