import { observer } from 'mobx-react-lite';
import { ScrollView, Text, View } from 'react-native';
import type { UserInfo } from '#/api/records/member';
import type { OrderReward } from '#/api/records/order';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { navigateTo } from '#/framework/stack';
import { createStyles } from '#/framework/units';
import { Box } from '#/kit/Box';
import { Button } from '#/kit/Button';
import { Icon } from '#/kit/Icon';
import { MarkedText } from '#/kit/MarkedText';
import { type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { clausesText, marked, together } from '#/lang/phrases';
import type { Texts } from '#/lang/texts';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';
import { commonTexts } from '#/texts/common';
import { orderTexts } from '#/texts/order';
import {
  StarUpgradeBenefits,
  StarUpgradeBenefitsNew,
  upgradePoints,
  VyUpgradeBenefits,
} from './upgradeBenefits';

interface Props {
  /** Levels and experience gained with the order; nothing is shown without them. */
  data?: OrderReward | null;
  userInfo: Pick<UserInfo, 'name' | 'upgrade'>;
  handleCloseReminder: () => void;
}

type Change = 'vy_star_up' | 'star_up' | 'vy_up' | 'star_add_exp' | 'vy_add_exp';

function handleDataProcess(data: OrderReward): { type: Change; ishasUp: boolean } {
  const { is_star_member, level, upgrade_level, star_level, upgrade_star_level } = data;
  const isVyUp = upgrade_level > level;
  const isStarUp = is_star_member && upgrade_star_level > star_level;
  if (isVyUp && isStarUp) return { type: 'vy_star_up', ishasUp: true };
  if (isStarUp) return { type: 'star_up', ishasUp: true };
  if (isVyUp) return { type: 'vy_up', ishasUp: true };
  return { type: is_star_member ? 'star_add_exp' : 'vy_add_exp', ishasUp: false };
}

const vyGround = '#F6F6F6';
const starGrounds = ['#FFFAF2', '#FBF4E5', '#F0F0F0', '#F8F8F8', '#D7D7D7', '#C7C7C7'];
const starGround = (level: number) => ({ backgroundColor: starGrounds[level - 1] ?? vyGround });

type StarLevel = 1 | 2 | 3 | 4 | 5 | 6;
const starName = (texts: Texts<'member'>, level: number) =>
  texts[`member_star_level_${level as StarLevel}`];

const Rise = ({ from, to, isMarked }: { from?: string; to?: string; isMarked?: boolean }) => (
  <View style={styles.rise}>
    <Text style={styles.level}>{from}</Text>
    <Icon src="/img/common/popup_icon_sj_normal.png" style={styles.towards} />
    <Text style={[styles.level, styles.newLevel]}>{to}</Text>
    {isMarked && <Icon src="/img/common/level_up.png" style={styles.up} />}
  </View>
);

interface RowProps {
  name?: string;
  note?: string;
  gained: number;
  /** Level in the paid membership; 0 for the free one. */
  starLevel?: number;
}

const ExperienceRow = ({ name, note, gained, starLevel = 0 }: RowProps) => (
  <View style={[styles.row, starGround(starLevel)]}>
    <View style={styles.rowText}>
      <Text style={styles.rowName}>{name}</Text>
      {!!note && <Text style={styles.rowNote}>{note}</Text>}
    </View>
    <Text style={styles.gained}>+ {gained}</Text>
  </View>
);

interface PartProps {
  data: OrderReward;
}

/** Greeting such as "您好，Ann" or "Ann様、こんにちは". */
const helloText = (texts: Texts<'code'>, name: string) =>
  LangStore.template(orderTexts.hello, { name }) || together(texts.take_tip_hello, name);

/** Experience gained with an order that changed no level. */
const NoUpgrade = observer(({ data, name }: PartProps & { name: string }) => {
  const texts = useLang('code');
  const member = useLang('member');
  const { is_star_member, star_level, star_exp, vy_exp } = data;
  return (
    <View style={styles.plain}>
      {!!name && <Text style={styles.hello}>{helloText(texts, name)}</Text>}
      <Text role="heading" style={styles.title}>
        {is_star_member ? texts.take_reminder_accumulate_title : texts.take_reminder_coustom_desc}
      </Text>
      {is_star_member && (
        <ExperienceRow
          name={starName(member, star_level)}
          note={member.member_star_exp}
          gained={star_exp}
          starLevel={star_level}
        />
      )}
      {vy_exp > 0 && <ExperienceRow name={member.member_vy_exp} gained={vy_exp} />}
    </View>
  );
});

/** Experience gained, shown below the benefits of a new level. */
const Gained = observer(({ data }: PartProps) => {
  const texts = useLang('code');
  const { is_star_member, vy_exp, star_exp } = data;
  const points = (count: number) =>
    marked('points', LangStore.template(orderTexts.experience, { count }));
  return (
    <>
      <Text style={styles.line}>
        {is_star_member ? texts.take_reminder_accumulate_title : texts.take_reminder_coustom_desc}
      </Text>
      <Text style={styles.line}>
        <MarkedText
          text={clausesText(
            together(texts.take_vy_get_exp, points(vy_exp)),
            is_star_member && together(texts.take_star_get_exp, points(star_exp)),
          )}
          marks={{ points: { style: styles.marked } }}
        />
      </Text>
    </>
  );
});

/** Coupons for a new level in the free membership, with a link to join the paid one. */
const VyUpgrade = observer(({ data, onOpen }: PartProps & { onOpen: () => void }) => {
  const texts = useLang('code');
  const { upgrade_level } = data;
  const range = VyUpgradeBenefits.find(
    ({ from, to }) => from <= upgrade_level && upgrade_level <= to,
  );
  return (
    <>
      <Text style={styles.heading}>{texts.take_upgrade_get_desc}</Text>
      {range?.coupons.map(({ name, count }) => (
        <View key={name} style={styles.coupon}>
          <View style={styles.couponGround}>
            <Icon src="/img/common/popup_img_yhq_normal.png" style={styles.couponPicture} />
          </View>
          <Text style={styles.couponName}>{orderTexts[name]}</Text>
          <Text style={styles.couponCount}>x{count}</Text>
        </View>
      ))}
      <Gained data={data} />
      <Text style={styles.tip}>{texts.take_vy_upgrade_tip}</Text>
      {!data.is_star_member && (
        <Text style={styles.tip}>
          <MarkedText
            text={clausesText(texts.take_open_nebbix_tip, marked('open', texts.take_go_open))}
            marks={{ open: { style: styles.link, onPress: onOpen } }}
          />
        </Text>
      )}
    </>
  );
});

const StarItem = ({ name, icon }: { name?: string; icon: string }) => (
  <View style={styles.item}>
    <Icon src={`/img/my/member_benefits/me_rights_icon_${icon}.png`} style={styles.itemIcon} />
    <Text style={styles.itemName}>{name}</Text>
  </View>
);

/** Gifts and lasting benefits of a new level in the paid membership. */
const StarUpgrade = observer(({ data, isNew }: PartProps & { isNew: boolean }) => {
  const texts = useLang('code');
  const member = useLang('member');
  const level = data.upgrade_star_level;
  const points = upgradePoints[level];
  const benefits = isNew ? StarUpgradeBenefitsNew : StarUpgradeBenefits;
  return (
    <>
      <Text style={styles.heading}>{texts.take_reminder_up_benefit_tip}</Text>
      <View style={styles.grid}>
        <StarItem
          icon="shengjijifen"
          name={
            points
              ? LangStore.template(orderTexts.upgradePoints, { count: points })
              : member.member_upgrade_bonus_points
          }
        />
        <StarItem icon="shengjizengyin" name={member.coupon_drink} />
      </View>
      <Text style={styles.heading}>{texts.take_reminder_benefit_up}</Text>
      <View style={styles.grid}>
        {benefits
          .filter(({ startLevel }) => startLevel < level)
          .map(({ name, icon }) => (
            <StarItem key={icon} icon={icon} name={member[name]} />
          ))}
      </View>
      <Gained data={data} />
      <Text style={styles.tip}>{texts.take_reminder_star_up_tip}</Text>
    </>
  );
});

interface UpgradeProps extends PartProps {
  type: Change;
  isNew: boolean;
  onClose: () => void;
  onOpen: () => void;
}

const Upgrade = observer(({ type, data, isNew, onClose, onOpen }: UpgradeProps) => {
  const member = useLang('member');
  const stars = {
    from: starName(member, data.star_level),
    to: starName(member, data.upgrade_star_level),
  };
  const levels = { from: `Lv${data.level}`, to: `Lv${data.upgrade_level}` };
  return (
    <>
      <View style={styles.header}>
        <Icon
          src="/img/my/member_benefits/me_rights_popup_img_star.png"
          style={styles.headerImage}
        />
        <Tappable
          aria-label={commonTexts.close}
          hitSlop={10}
          style={styles.close}
          onPress={onClose}
        >
          <Icon src="/img/common/closex.png" style={styles.closeIcon} />
        </Tappable>
      </View>
      {type === 'vy_up' && <Rise {...levels} isMarked />}
      {type === 'star_up' && <Rise {...stars} />}
      <ScrollView
        nestedScrollEnabled
        style={styles.content}
        contentContainerStyle={styles.contentInside}
      >
        {type === 'vy_star_up' && (
          <>
            <View style={[styles.row, starGround(data.star_level)]}>
              <Rise {...stars} />
            </View>
            <View style={[styles.row, starGround(0)]}>
              <Rise {...levels} />
            </View>
          </>
        )}
        {type === 'vy_up' && <VyUpgrade data={data} onOpen={onOpen} />}
        {type === 'star_up' && <StarUpgrade data={data} isNew={isNew} />}
      </ScrollView>
    </>
  );
});

/** Dialog that tells members which levels and experience a paid order brought them. */
export const OrderMemberReminder = observer(({ data, userInfo, handleCloseReminder }: Props) => {
  const texts = useLang('code');
  if (!data) return null;
  const { type, ishasUp } = handleDataProcess(data);
  const isBoth = type === 'vy_star_up';

  const handleRenderUpgrade = () => {
    handleCloseReminder();
    if (isBoth) void navigateTo(routes.memberBenefits);
  };
  const handleRedierctOpen = () => {
    void navigateTo(routes.openNebbix);
    handleCloseReminder();
  };

  return (
    <Box
      name={texts.take_reminder_accumulate_title}
      style={styles.box}
      onClose={handleCloseReminder}
    >
      {ishasUp ? (
        <Upgrade
          type={type}
          data={data}
          isNew={userInfo.upgrade}
          onClose={handleRenderUpgrade}
          onOpen={handleRedierctOpen}
        />
      ) : (
        <NoUpgrade data={data} name={userInfo.name} />
      )}
      <Button
        size="medium"
        text={isBoth ? texts.take_go_member_benefit : texts.common_ok}
        style={styles.button}
        onPress={handleRenderUpgrade}
      />
    </Box>
  );
});

const styles = createStyles({
  box: { width: 272, padding: 0 },
  plain: { paddingTop: 24, paddingHorizontal: 20, gap: 10 },
  hello: { ...type.text, textAlign: 'center' },
  title: { ...type.item, marginBottom: 6, textAlign: 'center' },
  row: {
    minHeight: 50,
    paddingHorizontal: 14,
    paddingVertical: 8,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    borderRadius: 8,
  },
  rowText: { flexShrink: 1 },
  rowName: type.label,
  rowNote: { ...type.note, color: colors.text },
  gained: { ...type.heading, color: colors.link },
  header: { height: 95, alignItems: 'center' },
  headerImage: { width: 193, height: 95 },
  close: { position: 'absolute', top: 10, right: 10 },
  closeIcon: { width: 24, height: 24 },
  rise: {
    flexGrow: 1,
    minHeight: 25,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
  },
  level: type.heading,
  newLevel: { color: colors.link },
  towards: { width: 13.5, height: 9.5, marginHorizontal: 20 },
  up: { width: 10, height: 12, marginLeft: 4 },
  content: { flexGrow: 0, maxHeight: 271 },
  contentInside: { paddingTop: 14, paddingHorizontal: 20, gap: 10 },
  heading: type.label,
  coupon: {
    // Width to height of the coupon's background picture.
    aspectRatio: 5.6,
    marginHorizontal: -14,
    paddingHorizontal: 16,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
  },
  couponGround: { position: 'absolute', inset: 0 },
  couponPicture: { width: '100%', height: '100%' },
  couponName: { ...type.label, flex: 1 },
  couponCount: { ...type.heading, color: colors.link },
  line: type.text,
  marked: { fontWeight: '700', color: colors.link },
  tip: { ...type.note, flexShrink: 1 },
  link: { color: colors.link, textDecorationLine: 'underline' },
  grid: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 10 },
  item: { width: '25%', paddingHorizontal: 2, alignItems: 'center', gap: 4 },
  itemIcon: { width: 40, height: 40 },
  itemName: { ...type.mark, textAlign: 'center', color: '#8B6B45' },
  button: { margin: 20 },
});
