import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { labelStyle } from '#/api/records/cupSticker';
import type { PrintedCupSticker } from '#/api/records/order';
import { useLang } from '#/store/context';
import { CupStickerModal } from './CupStickerModal';
import { EntryRow } from './EntryRow';

interface Props {
  cupStickersInfo?: PrintedCupSticker;
  /** With "slide", a tap outside the sticker closes it, too. */
  animationType?: 'slide' | 'fade';
}

/** Opens the sticker printed on the cups of an order. */
export const CupStickerEntry = observer(({ cupStickersInfo, animationType }: Props) => {
  const texts = useLang('code');
  const [isOpen, setIsOpen] = useState(false);
  const { bgImage, info, option } = cupStickersInfo ?? {};
  return (
    <>
      <EntryRow
        icon="/img/code/detail/cup_detail_lovely.png"
        title={texts.order_cup_item_tip}
        hint={texts.order_cup_look}
        onPress={() => setIsOpen(true)}
      />
      <CupStickerModal
        isShow={isOpen}
        bgImage={bgImage}
        toStyle={labelStyle(option?.to)}
        formStyle={labelStyle(option?.from)}
        inputVal={info}
        inputList={option?.input}
        animationType={animationType}
        onCloseModal={() => setIsOpen(false)}
      />
    </>
  );
});
