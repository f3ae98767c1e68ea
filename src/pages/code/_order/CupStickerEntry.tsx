import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Text, View } from 'react-native';
import { labelStyle } from '#/api/order';
import type { PrintedCupSticker } from '#/api/records/order';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';
import { CupStickerModal } from './CupStickerModal';

interface Props {
  cupStickersInfo?: PrintedCupSticker;
  /** "slide": the sticker comes up from below, and a tap beside it closes it. */
  animationType?: 'slide' | 'fade';
}

/** Leads to the sticker on the cups of an order. */
export const CupStickerEntry = observer(({ cupStickersInfo, animationType }: Props) => {
  const texts = useLang('code');
  const [isOpen, setIsOpen] = useState(false);
  const { bgImage, info, option } = cupStickersInfo ?? {};
  return (
    <>
      <Tappable style={styles.row} onPress={() => setIsOpen(true)}>
        <View style={styles.side}>
          <Icon src="/img/code/detail/cup_detail_lovely.png" style={styles.cup} />
          <Text style={styles.tip}>{texts.order_cup_item_tip}</Text>
        </View>
        <View style={styles.side}>
          <Text style={styles.look}>{texts.order_cup_look}</Text>
          <Icon src="/img/common/a_arrow.png" style={styles.arrow} />
        </View>
      </Tappable>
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

const styles = createStyles({
  row: {
    minHeight: 56,
    marginHorizontal: 16,
    marginBottom: 8,
    paddingHorizontal: 16,
    borderRadius: 8,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 12,
    backgroundColor: '#fff',
  },
  side: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 8 },
  cup: { width: 32, height: 32 },
  tip: { flexShrink: 1, fontSize: 14, lineHeight: 20, color: colors.ink },
  look: { fontSize: 12, lineHeight: 17, color: colors.quiet },
  arrow: { width: 12, height: 12, marginLeft: -4 },
});
