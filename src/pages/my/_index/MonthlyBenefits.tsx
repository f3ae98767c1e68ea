import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { createStyles, hasLargeText } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { quantityText } from '#/lang/phrases';
import { wholeWords } from '#/lang/wholeWords';
import { CornerMark } from '#/pages/member/_benefits/CornerMark';
import { Tappable } from '#/platform/Tappable';
import { useLang, useStores } from '#/store/context';
import { memberTexts } from '#/texts/member';
import { isOwn } from '#/texts/ownTexts';

const benefits = {
  priorityEveryMonth: ['member_monthly_first_coupon', 'youxian_new'],
  buyAndGet: ['buyingBenefits', 'maizeng_new'],
  orderRewards: ['member_full_benefits', 'manzeng_new'],
  moneyOff: ['member_full_reduce_coupon', 'danbiman'],
  orderDiscount: ['member_limited_discount_coupon_upgrade', 'discount'],
  extraPoints: ['extraPoints', 'huiyuanrijifen0423'],
  birthday: ['member_birth_send_coupon', 'birthday'],
  deliveryDiscount: ['deliveryDiscount', 'waimai_new'],
  freeDrink: ['member_free_drink', 'free'],
  oneForOne: ['member_bug_one_free_one', '1jia1'],
  oneForTwo: ['member_bug_two_free_one', '2jia1'],
  dessert: ['member_dessert', 'qingshi'],
  priority: ['member_first_coupon', 'youxian_new'],
  freeDelivery: ['member_free_freight_coupon', 'waimai_new'],
} as const;

type Benefit = keyof typeof benefits;

/** Benefits that a new paid membership includes, and how many of each. */
const promised: [Benefit, count: number][] = [
  ['freeDrink', 1],
  ['oneForOne', 1],
  ['oneForTwo', 2],
  ['dessert', 2],
  ['priority', 2],
  ['freeDelivery', 2],
];

const highest: Benefit[] = ['priorityEveryMonth', 'buyAndGet', 'moneyOff', 'orderRewards'];
const byLevel: Record<number, Benefit[]> = {
  1: ['moneyOff', 'orderDiscount', 'extraPoints', 'birthday'],
  2: ['priorityEveryMonth', 'moneyOff', 'orderDiscount', 'deliveryDiscount'],
  3: ['priorityEveryMonth', 'buyAndGet', 'moneyOff', 'orderDiscount'],
  4: highest,
  5: highest,
  6: highest,
};

export const MonthlyBenefits = observer(() => {
  const { user } = useStores();
  const texts = useLang('member');
  const own = byLevel[user.userInfo.star_level];
  const shown: [Benefit, count?: number][] = own ? own.map((benefit) => [benefit]) : promised;
  const open = () =>
    void user.checkLoginPipeline({
      loginCallBack: () =>
        Navigator.to(user.userInfo.star_level > 0 ? routes.memberBenefits : routes.openNebbix),
    });
  return (
    <View style={styles.block}>
      <View style={styles.head}>
        <Text role="heading" style={styles.title}>
          {own ? texts.interest_star_title : texts.interest_title}
        </Text>
        <Tappable hitSlop={14} style={styles.more} onPress={open}>
          <Text style={styles.moreText}>{texts.member_menu_more}</Text>
          <Icon src="/img/my/icon_arrow.png" style={styles.arrow} />
        </Tappable>
      </View>
      <View style={styles.grid}>
        {shown.map(([benefit, count]) => {
          const [text, icon] = benefits[benefit];
          const name = (isOwn(memberTexts, text) ? memberTexts[text] : texts[text]) ?? '';
          const amount = count ? ` ${quantityText(count)}` : '';
          return (
            <Tappable
              key={benefit}
              style={[
                styles.benefit,
                own && (hasLargeText() ? styles.largeBenefit : styles.ownBenefit),
              ]}
              onPress={open}
            >
              <Icon
                src={`/img/my/member_benefits/me_rights_icon_${icon}.png`}
                style={styles.icon}
              />
              <Text aria-label={name + amount} style={styles.name}>
                {wholeWords(name, true)}
                {!!amount && <Text style={styles.count}>{amount}</Text>}
              </Text>
              {benefit === 'priority' && <CornerMark text={memberTexts.noQueue} />}
            </Tappable>
          );
        })}
      </View>
    </View>
  );
});

const styles = createStyles({
  block: {
    marginTop: 12,
    marginHorizontal: 16,
    padding: 16,
    borderRadius: 8,
    backgroundColor: '#fff',
  },
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
  title: { ...type.heading, flexShrink: 1 },
  more: { flexDirection: 'row', alignItems: 'center' },
  moreText: type.note,
  arrow: { width: 14, height: 14 },
  grid: { flexDirection: 'row', flexWrap: 'wrap', marginTop: 12, rowGap: 16 },
  benefit: { width: '33.33%', alignItems: 'center', gap: 6, paddingHorizontal: 4 },
  ownBenefit: { width: '25%' },
  largeBenefit: { width: '50%' },
  icon: { width: 36, height: 36 },
  name: { ...type.note, textAlign: 'center', color: colors.ink },
  count: { color: colors.link },
});
