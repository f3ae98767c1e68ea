import { computed } from 'mobx';
import { observer } from 'mobx-react-lite';
import { useMemo, useState } from 'react';
import { tell } from '#/adapter/feedback';
import { getSrc } from '#/adapter/imageUtil';
import { Navigator } from '#/adapter/navigate';
import { UiFeedback } from '#/adapter/uiFeedback';
import { Analytics, track } from '#/api/analytics';
import { IEventName } from '#/config/analyticsEvents';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { createStyles, u } from '#/framework/units';
import { AdderSubtracter } from '#/kit/AdderSubtracter';
import { Button } from '#/kit/Button';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { PlainButton, PlainText, PlainView } from '#/platform/Plain';
import { PlainImage } from '#/platform/PlainImage';
import { Tappable } from '#/platform/Tappable';
import { goodsFields } from '#/rules/bag/reports';
import { rowEntry, rowPrices } from '#/rules/bag/rowEntry';
import { unitPrice } from '#/rules/bag/unitPrice';
import { canBookCombo } from '#/rules/menu/comboBooking';
import type { MenuProductRow } from '#/rules/menu/menuData';
import { productOffer } from '#/rules/menu/productOffer';
import { useLang, useStores } from '#/store/context';
import { menuTexts } from '#/texts/menu';
import { type Currency, money } from '#/utils/money';
import { ComboTimeTipModal } from '../ComboTimeTipModal';
import { heights, rowShape } from './listLayout';

interface Props {
  product: MenuProductRow;
  categoryId: number;
  categoryName: string;
  isParty?: boolean;
  /** How much larger than usual the phone writes. */
  textScale?: number;
  onSelectSpecAction: (row: MenuProductRow, categoryName: string) => void;
}

const round = (name: string) => getSrc(`/img/common/${name}.png`, -1);
const noteHeight = 16;
const taxHeight = 10;
const noDelivery = { id: 10086, type: 0, label_color: colors.gold };

/** Labels by what they tell: an offer, who may buy it, anything else. */
function sortLabels(
  { labels, product_activity_info, activity_ids, support_takeaway }: MenuProductRow,
  pickupOnly = '',
) {
  if (!labels.length) return { sale: [], lock: undefined, plain: [] };
  const plain = labels.filter(({ type }) => type !== 2 && type !== 3);
  if (plain.length && support_takeaway !== 1) plain.push({ ...noDelivery, name: pickupOnly });
  const offers = labels.filter(({ type }) => type === 2).map(({ name }) => name);
  return {
    sale:
      product_activity_info && activity_ids.length ? [product_activity_info, ...offers] : offers,
    lock: labels.findLast(({ type }) => type === 3),
    plain,
  };
}

/**
 * A line of the menu, in a place of its height. It redraws for its own count, not for every change of the bag. It has
 * no label: who hears the menu hears the price and the offer, too. The buttons beside it say of what they are.
 */
export const MenuProductItem = observer((props: Props) => {
  const { product, categoryId, categoryName, isParty = false, onSelectSpecAction } = props;
  const { textScale = 1 } = props;
  const texts = useLang('index');
  const { shoppingBagStore: bags, user } = useStores();
  const bag = bags.bagOf(isParty);
  const units = useMemo(
    () => computed(() => bag.unitsOf(product.combo_meal_no ?? product.id)),
    [bag, product],
  );
  const count = units.get();
  const { has_stock, is_combo_product, is_single_specification } = product;
  const isGone = product.is_sold_out_forever === 1;
  const { sale, lock, plain } = sortLabels(product, texts.index_no_support_delivery);
  const { isShown, isEnabled } = productOffer(product, bags);
  const isUntaxed = bags.isShowUnIncludeTaxPrice && !isGone;
  // A set has one price only, and that holds the tax.
  const tax = product.un_include_tax_price
    ? texts.index_unInclude_tax_price
    : menuTexts.includeTaxPrice;
  /** The action stands beside the price, whatever is told below it. */
  const notes = sale.length + product.combo_meal_labels.length + (lock ? 1 : 0);
  const below = textScale * (notes * noteHeight + (isUntaxed ? taxHeight : 0));
  const shape = rowShape(textScale);

  const openCombo = (isBooking: boolean) =>
    void user.checkLoginPipeline({ loginCallBack: () => showCombo(isBooking) });

  const showCombo = (isBooking: boolean) => {
    if (bags.takeoutAddress && product.support_takeaway !== 1) return askForPickup();
    Navigator.to(
      url(routes.combo, {
        shop_id: bags.shop.id,
        activity_no: product.activity_no,
        combo_meal_no: product.combo_meal_no,
        nav_title: isBooking ? 1 : 0,
        isParty: isParty ? 1 : undefined,
      }),
    );
  };

  const askForPickup = () => {
    // How a group order is taken nobody changes here.
    if (isParty) return tell(texts.combo_meal_no_takeaway_tip);
    void UiFeedback.showModal({
      title: texts.common_tips,
      content: texts.combo_meal_no_takeaway_tip,
      cancelText: texts.combo_meal_no_reselect,
      confirmText: texts.combo_meal_no_takeaway_exchange,
      cancelColor: '#383A3C',
      confirmColor: '#383A3C',
      onConfirmPress: () => bags.setTakeoutAddress(null),
    });
  };

  const press = () => {
    if (!is_combo_product) onSelectSpecAction(product, categoryName);
    else if (product.combo_meal_no && product.activity_no) openCombo(false);
    Analytics.postUserBase({
      type: 'click',
      data: { eventId: '1.3.5.3', goodsid: product.id, categoryId: product.category_id, index: 0 },
    });
  };

  const change = (step: 1 | -1) => {
    const { memberActivities } = bag.activities;
    const place = { categoryId, categoryName, shopId: bags.shop.id };
    const entry = rowEntry(product, place, memberActivities);
    // Which of several entries is to be lowered only the customer knows.
    if (step < 0 && bags.checkSingleProduct(entry.skuId, isParty) > 1) bags.toggleDetail(isParty);
    else {
      if (step > 0) bag.select(entry.uniqueId);
      const options = { selectedType: 'SP' as const, isParty };
      bags.changeShoppingBagItem(memberActivities, entry.uniqueId, step, entry, options);
    }
    const data = goodsFields(entry, bags.buyWay);
    if (step > 0) track(IEventName.MENU_ADD, '菜单页加号', data);
    else track(IEventName.MENU_REMOVE, '菜单页减号', data);
  };

  const name = (
    <PlainText lines={shape.name} style={[styles.name, !has_stock && styles.grey]}>
      {product.name}
    </PlainText>
  );
  return (
    <>
      <PlainButton style={styles.item} onPress={press}>
        <PlainImage
          style={[styles.picture, !has_stock && styles.dim]}
          uri={`${product.img_url}?imageView2/0/h/210`}
        />
        <PlainView style={styles.words}>
          {product.name_image || product.show_trademark ? (
            <PlainView style={styles.nameLine}>
              {name}
              {product.name_image ? (
                <Icon src={product.name_image} style={styles.nameImage} />
              ) : null}
              {product.show_trademark ? (
                <Icon src="/img/common/brand-icon.png" style={styles.brand} />
              ) : null}
            </PlainView>
          ) : (
            name
          )}
          {plain.length ? (
            <PlainView style={styles.labels}>
              {plain.map(({ id, name, label_color: color = colors.gold }) => (
                <PlainText
                  key={id}
                  lines={1}
                  style={[styles.label, { color, backgroundColor: `${color}1F` }]}
                >
                  {name}
                </PlainText>
              ))}
            </PlainView>
          ) : null}
          {shape.description || isGone ? (
            <PlainText lines={shape.description + (isGone ? 1 : 0)} style={styles.description}>
              {product.description}
            </PlainText>
          ) : (
            <PlainView style={styles.description} />
          )}
          {isGone ? null : (
            <Price
              product={product}
              currency={bags.currency}
              isUntaxed={isUntaxed}
              from={texts.combo_meal_price_from}
            />
          )}
          {shape.isActionBelow ? (
            <PlainView style={{ height: u(textScale * heights.action) }} />
          ) : null}
          {lock ? <Note icon="/img/index/menu_lock.png" text={lock.name} /> : null}
          {product.combo_meal_labels.map((label) => (
            <Note key={label} icon="/img/common/icon-tag.png" text={label} />
          ))}
          {isUntaxed ? <PlainText style={styles.tax}>{tax && `(${tax})`}</PlainText> : null}
          {sale.map((name) => (
            <Note key={name} icon="/img/index/menu_ico_activity.png" text={name} />
          ))}
        </PlainView>
        {has_stock ? null : (
          <PlainText style={[styles.soldOut, { bottom: u(below) }]}>
            {texts.index_sold_out}
          </PlainText>
        )}
      </PlainButton>

      <PlainView
        style={[
          styles.action,
          { bottom: u(heights.gap + below + (has_stock ? 0 : textScale * heights.action)) },
        ]}
      >
        {isShown && is_combo_product ? (
          <ComboAction product={product} count={count} onOpen={openCombo} />
        ) : null}
        {has_stock && isShown && !is_combo_product && is_single_specification ? (
          <AdderSubtracter
            of={product.name}
            count={count}
            invalid={!isEnabled}
            minusImg={round('round_minus')}
            addImg={round(isEnabled ? 'round_add_normal' : 'round_add_disabled')}
            onAddAction={() => change(1)}
            onMinusAction={() => change(-1)}
          />
        ) : null}
        {has_stock && isShown && !is_combo_product && !is_single_specification ? (
          <Choose
            of={product.name}
            text={texts.index_select_spec}
            count={count}
            disabled={!isEnabled}
            onPress={press}
          />
        ) : null}
      </PlainView>
    </>
  );
});

interface PriceProps {
  product: MenuProductRow;
  currency: Currency;
  isUntaxed: boolean;
  /** "From", behind the lowest of several prices. */
  from?: string;
}

const Price = ({ product, currency, isUntaxed, from }: PriceProps) => {
  const { regular, reduced } = unitPrice(rowPrices(product), isUntaxed ? 'none' : 'inShop');
  const isCheaper = reduced !== undefined;
  const before = money(regular, currency);
  const amount = <PlainText style={isCheaper ? styles.struck : styles.price}>{before}</PlainText>;
  const usual = product.price.includes('+') ? (
    <PlainView style={styles.lowest}>
      {amount}
      <PlainText style={styles.from}>{from}</PlainText>
    </PlainView>
  ) : (
    amount
  );
  if (!isCheaper) return usual;
  const now = money(reduced, currency, 'cents');
  const isLong = now.length + before.length >= 12;
  return (
    <PlainView style={[styles.prices, isLong && styles.stacked]}>
      <PlainText style={styles.price}>{now}</PlainText>
      {usual}
    </PlainView>
  );
};

const Note = ({ icon, text }: { icon: string; text: string }) => (
  <PlainView style={styles.note}>
    <Icon src={icon} style={styles.noteIcon} />
    <PlainText lines={1} style={styles.noteText}>
      {text}
    </PlainText>
  </PlainView>
);

interface ChooseProps {
  /** Of the product. */
  of: string;
  text?: string;
  count: number;
  disabled?: boolean;
  onPress: () => void;
}

/** Leads to where the product is put together; the badge tells how many are in the bag. */
const Choose = ({ of, text, count, disabled = false, onPress }: ChooseProps) => (
  <PlainView>
    <Button
      kind="second"
      size="small"
      text={text}
      aria-label={`${text ?? ''} ${of}${count > 0 ? ` ${count}` : ''}`}
      aria-disabled={disabled}
      onPress={() => !disabled && onPress()}
    />
    {count > 0 ? (
      <PlainView style={styles.badge}>
        <PlainText style={styles.badgeText}>{count}</PlainText>
      </PlainView>
    ) : null}
  </PlainView>
);

interface ComboProps {
  product: MenuProductRow;
  count: number;
  onOpen: (isBooking: boolean) => void;
}

const ComboAction = observer(({ product, count, onOpen }: ComboProps) => {
  const texts = useLang('index');
  const { shoppingBagStore: bags } = useStores();
  const [isTellingTimes, setIsTellingTimes] = useState(false);
  if (canBookCombo(product, bags)) {
    return (
      <Choose
        of={product.name}
        text={texts.combo_meal_appointable_combo}
        count={count}
        onPress={() => onOpen(true)}
      />
    );
  }
  if (!bags.shopIsInService) return null;
  if (product.on_sale_time) {
    const disabled = !product.has_stock || product.is_sold_out_forever === 1;
    return (
      <Choose
        of={product.name}
        text={texts.combo_meal_make_combo}
        count={count}
        disabled={disabled}
        onPress={() => onOpen(false)}
      />
    );
  }
  return (
    <>
      <Tappable
        aria-label={`${texts.combo_meal_not_on_sale ?? ''} ${product.name}`}
        hitSlop={6}
        style={[styles.note, styles.pause]}
        onPress={() => setIsTellingTimes(true)}
      >
        <Icon src="/img/my/icon_attention.png" style={styles.noteIcon} />
        <PlainText style={styles.pauseText}>{texts.combo_meal_not_on_sale}</PlainText>
      </Tappable>
      {isTellingTimes ? (
        <ComboTimeTipModal combo={product} onClose={() => setIsTellingTimes(false)} />
      ) : null}
    </>
  );
});

const styles = createStyles({
  item: { flex: 1, marginBottom: heights.gap, flexDirection: 'row', gap: 10 },
  picture: { width: 96, height: 96, borderRadius: 10, backgroundColor: colors.ground },
  dim: { opacity: 0.7 },
  words: { flex: 1 },
  nameLine: { flexDirection: 'row', alignItems: 'center', gap: 3 },
  name: { ...type.label, flexShrink: 1, fontWeight: '600' },
  grey: { color: colors.quiet },
  nameImage: { width: 30, height: 14 },
  brand: { width: 12, height: 12 },
  labels: { marginTop: 3, flexDirection: 'row', gap: 4, overflow: 'hidden' },
  label: { ...type.mark, paddingHorizontal: 4, borderRadius: 3 },
  description: {
    ...type.note,
    marginTop: 3,
    // The price stands at the bottom.
    marginBottom: 'auto',
  },
  // Beside the adder; what has no room there stands below.
  prices: {
    marginRight: 86,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'baseline',
    columnGap: 5,
  },
  stacked: { flexDirection: 'column', alignItems: 'flex-start' },
  price: { ...type.item, lineHeight: 26, fontWeight: '600' },
  struck: { ...type.note, textDecorationLine: 'line-through' },
  lowest: { flexDirection: 'row', alignItems: 'baseline' },
  from: type.mark,
  tax: { fontSize: 9, lineHeight: taxHeight, color: colors.quiet },
  action: { position: 'absolute', right: 0, minHeight: heights.action, justifyContent: 'center' },
  soldOut: { ...type.note, position: 'absolute', right: 0, lineHeight: heights.action },
  badge: {
    position: 'absolute',
    pointerEvents: 'none',
    top: -7,
    right: -5,
    minWidth: 16,
    height: 16,
    paddingHorizontal: 4,
    borderRadius: 8,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.ink,
  },
  badgeText: { ...type.mark, color: '#fff' },
  note: { flexDirection: 'row', alignItems: 'center', gap: 3 },
  // Beside a long price there is no room for it.
  pause: { marginBottom: 26 },
  pauseText: type.note,
  noteIcon: { width: 12, height: 12 },
  noteText: { ...type.note, flexShrink: 1, lineHeight: noteHeight, color: colors.link },
});
