import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import type { NebbixCardOffer } from '#/api/records/membership';
import { colors } from '#/config/colors';
import { createStyles, textScale, u } from '#/framework/units';
import { Box } from '#/kit/Box';
import { Icon } from '#/kit/Icon';
import { SwiperAdapter } from '#/kit/SwiperAdapter';
import { type } from '#/kit/type';
import { quantityText } from '#/lang/phrases';
import { openingGifts } from '#/pages/member/_benefits/gifts';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';
import { commonTexts } from '#/texts/common';

interface Props {
  gifts: NebbixCardOffer['coupons'];
  /** Gift to start with; undefined closes the box. */
  index?: number;
  onClose: () => void;
}

const width = 295;

export const WelfareSwiper = observer(({ gifts, index, onClose }: Props) => {
  const texts = useLang('member');
  if (index === undefined) return null;
  return (
    <Box name={gifts[index]?.name} closesBeside style={styles.card} onClose={onClose}>
      <SwiperAdapter
        current={index}
        width={u(width)}
        height={u(200 + 130 * textScale())}
        indicatorDots
        indicatorColor="#E9E9E9"
        indicatorActiveColor={colors.ink}
      >
        {gifts.slice(0, openingGifts.length).map(({ name, amount }, place) => {
          const { slide, about } = openingGifts[place] as (typeof openingGifts)[number];
          return (
            <View key={slide} style={styles.slide}>
              <Icon
                src={`/img/my/member_benefits/me_rights_icon_${slide}_large.png`}
                style={styles.picture}
              />
              <Text style={styles.name}>
                {name}
                <Text style={styles.amount}> {quantityText(amount)}</Text>
              </Text>
              <Text style={styles.about}>{texts[about]}</Text>
            </View>
          );
        })}
      </SwiperAdapter>
      <Tappable aria-label={commonTexts.close} hitSlop={10} style={styles.close} onPress={onClose}>
        <Icon src="/img/my/member_benefits/icon_close.png" style={styles.cross} />
      </Tappable>
    </Box>
  );
});

const styles = createStyles({
  card: { width, padding: 0, overflow: 'hidden' },
  slide: { flex: 1, alignItems: 'center', gap: 10, paddingTop: 36, paddingHorizontal: 24 },
  picture: { width: 192, height: 160 },
  name: { ...type.heading, textAlign: 'center' },
  amount: { color: colors.gold },
  about: { ...type.text, textAlign: 'center' },
  close: { position: 'absolute', top: 12, right: 12 },
  cross: { width: 20, height: 20 },
});
