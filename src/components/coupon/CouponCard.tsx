import { observer } from 'mobx-react-lite';
import { StyleSheet, Text, View } from 'react-native';
import { withSign } from '#/adapter/money';
import type { CouponRecord } from '#/api/records/coupon';
import { colors } from '#/config/colors';
import { createStyles, hasLargeText, textScale, u } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import type { Texts } from '#/lang/texts';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';
import { couponTexts } from '#/texts/coupon';
import { CouponStamp } from './CouponStamp';
import { couponGround } from './couponGround';

/** The list that shows the card, not the coupon's own status. */
export enum Coupon_State {
  USABLE,
  USED,
  INVALID,
}

interface Props {
  coupon?: Partial<CouponRecord>;
  /** Replaces the coupon's own period of validity. */
  period?: string;
  /** The card heads the coupon's own page. */
  isForDetail?: boolean;
  /** Whether it is chosen for the order; missing where coupons can't be chosen. */
  selected?: boolean;
  /** What a chosen coupon takes off the order. */
  saving?: string;
  /** Greyed out because it can't be combined with the selection. A tap still explains this. */
  allDim?: boolean;
  state?: Coupon_State;
  onTapAction?: () => void;
  /** Opens the terms. Default: `onTapAction`. */
  checkUsageAction?: () => void;
}

const inForce = 1;
const madeFirst = 5;
const faded = '#C2C2C2';
/** An invisible character. Without it, a date would be broken between its digits. */
const breakHere = '\u200b';

/** Coupons are in yuan; in a Japanese shop, "￥" alone would mean yen. */
const withYuan = (text: string) => withSign(text, 'CNY');

/** The conditions of a coupon, one per line. The hours may also be why it can't be used. */
function linesOf(coupon: Partial<CouponRecord>, texts: Texts<'coupon'>) {
  const { unuse_text, threshold, interval_time = 1, usable, type_num } = coupon;
  const hasHours = Number(interval_time) !== 1 && usable === undefined;
  const lines = new Set([
    unuse_text || threshold,
    hasHours && LangStore.template(texts.coupon_only_use, { interval_time }),
    type_num === madeFirst && texts.coupon_first,
  ]);
  return [...lines].filter((line) => !!line).map((line) => withYuan(String(line)));
}

function periodOf(
  { period_start = '', period_end = '' }: Partial<CouponRecord>,
  texts: Texts<'coupon'>,
) {
  if (!period_start) return period_end && LangStore.template(couponTexts.until, { period_end });
  return period_start === period_end
    ? LangStore.template(texts.coupon_cur_day_use, { period_end })
    : `${period_start}-${hasLargeText() ? breakHere : ''}${period_end}`;
}

/** A coupon as all lists show it. */
export const CouponCard = observer((props: Props) => {
  const { coupon = {}, isForDetail = false, selected, saving, allDim = false, state } = props;
  const { onTapAction, checkUsageAction = onTapAction } = props;
  const { status, usable, unitIndex } = coupon;
  const texts = useLang('coupon');
  const { period = periodOf(coupon, texts) } = props;

  const isOver = !!status && status !== inForce;
  const isFaded = isOver || (isForDetail && usable === false);
  const isRefused = usable === false || !!coupon.unuse_text;
  const lineColor = isFaded ? faded : isRefused ? colors.link : colors.quiet;
  const isNew = coupon.tab === 1 && coupon.lock === false && status === inForce;
  const unit = <Text style={styles.unit}>{withYuan(coupon.discountUnit ?? '')}</Text>;
  const isChoice = selected !== undefined;
  const endsSoon = coupon.soon_expire && state === Coupon_State.USABLE;
  // Lists of selectable cards set their own spacing.
  const isSpaced = !isForDetail && !isChoice;
  const room = isOver || isRefused ? styles.roomAbove : styles.roomBelow;

  return (
    <View style={[styles.place, isSpaced && room, allDim && styles.dim]}>
      <Tappable
        role={isChoice ? 'checkbox' : 'button'}
        aria-checked={selected}
        aria-disabled={allDim}
        disabled={!onTapAction}
        style={styles.card}
        onPress={onTapAction}
      >
        <View style={[styles.face, endsSoon && hasLargeText() && belowMark()]}>
          <View style={styles.words}>
            <Text style={[styles.name, isFaded && styles.faded]}>
              {coupon.name}
              {isNew && <Text style={styles.new}> NEW</Text>}
            </Text>
            {linesOf(coupon, texts).map((line) => (
              <Text key={line} style={[styles.line, { color: lineColor }]}>
                {line}
              </Text>
            ))}
            {!!saving && <Text style={styles.saving}>{saving}</Text>}
          </View>
          <CouponStamp coupon={coupon} />
          <Text numberOfLines={1} style={[styles.value, isFaded && styles.faded]}>
            {unitIndex === 1 && unit}
            {coupon.discountText}
            {unitIndex === 0 && unit}
          </Text>
        </View>
        <View style={styles.divider}>
          <View style={[styles.notch, styles.left]} />
          <View style={[styles.notch, styles.right]} />
        </View>
        <Text
          style={[
            styles.period,
            !isForDetail && { paddingRight: u(30) + u(70) * textScale() },
            isFaded && styles.faded,
          ]}
        >
          {period}
        </Text>
        {selected && <Icon src="/img/my/icon_corner_check.png" style={styles.check} />}
        {endsSoon && <Text style={styles.soon}>{texts.coupon_will_expire}</Text>}
      </Tappable>
      {!isForDetail && (
        <Tappable style={styles.usage} onPress={checkUsageAction}>
          <Text style={styles.usageText}>{texts.coupon_check_use_restrict}</Text>
          <Icon src="/img/common/black_arrow_right.png" style={styles.arrow} />
        </Tappable>
      )}
    </View>
  );
});

const foot = 34;
const notch = 12;
const markTop = 8;

/** Keeps the value clear of the mark above it. */
const belowMark = () => ({ paddingTop: u(markTop) + u(type.mark.lineHeight) * textScale() });

const styles = createStyles({
  place: { marginHorizontal: 16 },
  roomAbove: { marginTop: 16 },
  roomBelow: { marginBottom: 16 },
  dim: { opacity: 0.5 },
  card: { minHeight: 125, borderRadius: 5, backgroundColor: '#fff', overflow: 'hidden' },
  face: {
    flexGrow: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingVertical: 12,
    paddingHorizontal: 16,
  },
  words: { flex: 1, gap: 4 },
  name: type.item,
  // Android makes a line only as high as its last part, and would cut off the name.
  new: { ...type.mark, lineHeight: type.item.lineHeight, color: colors.link },
  line: type.note,
  saving: { ...type.label, color: colors.link },
  value: { flexShrink: 0, fontSize: 27, fontWeight: '500', color: colors.link },
  unit: { fontSize: 13, fontWeight: '400' },
  faded: { color: faded },
  divider: {
    marginHorizontal: 16,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.line,
  },
  notch: {
    position: 'absolute',
    top: -notch / 2,
    width: notch,
    height: notch,
    borderRadius: notch / 2,
    backgroundColor: couponGround,
  },
  left: { left: -16 - notch / 2 },
  right: { right: -16 - notch / 2 },
  period: {
    ...type.note,
    paddingVertical: (foot - type.note.lineHeight) / 2,
    paddingHorizontal: 16,
  },
  check: { position: 'absolute', top: 0, right: 0, width: 30, height: 30 },
  soon: {
    ...type.mark,
    position: 'absolute',
    top: markTop,
    right: 0,
    paddingLeft: 8,
    paddingRight: 6,
    color: '#B83634',
    backgroundColor: '#F9DFDE',
    borderTopLeftRadius: 8,
    borderBottomLeftRadius: 8,
  },
  usage: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    paddingVertical: (foot - type.note.lineHeight) / 2,
    paddingHorizontal: 12,
    flexDirection: 'row',
    alignItems: 'center',
  },
  usageText: { ...type.note, color: colors.ink },
  arrow: { width: 15, height: 15 },
});
