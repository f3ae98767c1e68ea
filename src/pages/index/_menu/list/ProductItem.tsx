import { computed } from 'mobx';
import { observer } from 'mobx-react-lite';
import { useMemo, useState } from 'react';
import { getSrc } from '#/adapter/imageUtil';
import { Navigator } from '#/adapter/navigate';
import { Analytics, track } from '#/api/analytics';
import { ComboTimeTipModal } from '#/components/ComboTimeTipModal';
import { IEventName } from '#/config/analyticsEvents';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { createStyles, u } from '#/framework/units';
import { AdderSubtracter } from '#/kit/AdderSubtracter';
import { Button } from '#/kit/Button';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { wholeWords } from '#/lang/wholeWords';
import { PlainButton, PlainText, PlainView } from '#/platform/Plain';
import { PlainImage } from '#/platform/PlainImage';
import { productEntry } from '#/rules/bag/entry';
import { goodsFields } from '#/rules/bag/reports';
import { canBookCombo } from '#/rules/menu/comboBooking';
import type { MenuProductRow } from '#/rules/menu/menuData';
import { productOffer } from '#/rules/menu/productOffer';
import { useLang, useStores } from '#/store/context';
import { askForPickup } from '../askForPickup';
import { heights } from './listLayout';
import { type RowShape, sizes, type Tag } from './rowShape';

interface Props {
  product: MenuProductRow;
  shape: RowShape;
  categoryName: string;
  isParty?: boolean;
  onSelectSpecAction: (row: MenuProductRow, categoryName: string) => void;
}

const round = (name: string) => getSrc(`/img/common/${name}.png`, -1);

/**
 * A product's row on the menu. What it shows has to fit the height that `rowShape.ts` computes. It
 * rerenders when its own count changes, not at every change of the bag. The row has no label, so that
 * screen readers also read the price and the offers.
 */
export const MenuProductItem = observer((props: Props) => {
  const { product, shape, categoryName, isParty = false, onSelectSpecAction } = props;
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
  const { isShown, isEnabled } = productOffer(product, bags);

  const openCombo = (isBooking: boolean) =>
    void user.checkLoginPipeline({ loginCallBack: () => showCombo(isBooking) });

  const showCombo = (isBooking: boolean) => {
    if (bags.takeoutAddress && product.support_takeaway !== 1) {
      return askForPickup({ bags, texts, isParty });
    }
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
    const entry = productEntry(product, {}, { shopId: bags.shop.id });
    // The bag has several entries of this product, so the customer has to choose there.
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

  const { isLarge } = shape;
  const name = (
    <PlainText
      aria-label={product.name}
      lines={shape.name}
      style={[styles.name, !has_stock && styles.grey]}
    >
      {wholeWords(product.name, true)}
    </PlainText>
  );
  return (
    <>
      <PlainButton style={styles.item} onPress={press}>
        <PlainView style={isLarge && styles.pictureAbove}>
          <PlainImage
            style={[styles.picture, isLarge && styles.small, !has_stock && styles.dim]}
            uri={`${product.img_url}?imageView2/0/h/210`}
          />
          {has_stock || isLarge ? null : (
            <PlainText lines={1} style={styles.soldOut}>
              {texts.index_sold_out}
            </PlainText>
          )}
        </PlainView>
        <PlainView style={styles.words}>
          {isLarge || product.name_image || product.show_trademark ? (
            <PlainView style={[styles.nameLine, isLarge && styles.besidePicture]}>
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
          {shape.tags.map((tags) => (
            <PlainView key={tags[0]?.text} style={styles.tags}>
              {tags.map((tag) => (
                <TagMark key={tag.text} tag={tag} />
              ))}
            </PlainView>
          ))}
          <PlainText lines={shape.description} style={styles.description}>
            {product.description}
          </PlainText>
          {shape.offer.text && !isGone ? (
            <PlainText lines={shape.offer.lines} style={styles.terms}>
              {shape.offer.text}
            </PlainText>
          ) : null}
          {isGone ? null : (
            <Price
              shape={shape}
              from={product.price.includes('+') ? texts.combo_meal_price_from : undefined}
            />
          )}
          {shape.below ? <PlainView style={{ height: u(shape.below) }} /> : null}
        </PlainView>
      </PlainButton>

      <PlainView
        style={[styles.action, { height: u(shape.foot), bottom: u(heights.gap + shape.end) }]}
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
  shape: RowShape;
  /** "From", shown with the lowest of several prices. */
  from?: string;
}

const Price = ({ shape: { price, tax }, from }: PriceProps) => {
  const { now, before, isStacked } = price;
  const usual = (
    <PlainView style={styles.usual}>
      <PlainText style={now ? styles.struck : styles.price}>{before}</PlainText>
      {from ? <PlainText style={styles.from}>{from}</PlainText> : null}
      {tax.isBeside ? <PlainText style={styles.taxBeside}>{tax.text}</PlainText> : null}
    </PlainView>
  );
  return (
    <>
      {now ? (
        <PlainView style={[styles.prices, isStacked && styles.stacked]}>
          <PlainText style={styles.price}>{now}</PlainText>
          {usual}
        </PlainView>
      ) : (
        usual
      )}
      {tax.lines ? (
        <PlainText lines={tax.lines} style={styles.tax}>
          {tax.text}
        </PlainText>
      ) : null}
    </>
  );
};

const TagMark = ({ tag: { text, color, icon } }: { tag: Tag }) =>
  icon ? (
    <PlainView style={styles.offer}>
      <Icon src={icon} style={styles.icon} />
      <PlainText lines={1} style={styles.offerText}>
        {text}
      </PlainText>
    </PlainView>
  ) : (
    <PlainText lines={1} style={[styles.label, { backgroundColor: `${color}2E` }]}>
      {text}
    </PlainText>
  );

interface ChooseProps {
  /** Name of the product. */
  of: string;
  text?: string;
  count: number;
  disabled?: boolean;
  onPress: () => void;
}

/** Opens the product's options. The badge shows how many are in the bag. */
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
  if (product.on_sale_time || !bags.shopIsInService) {
    const canOrder = bags.shopIsInService && product.has_stock && product.is_sold_out_forever !== 1;
    return (
      <Choose
        of={product.name}
        text={texts.combo_meal_make_combo}
        count={count}
        disabled={!canOrder}
        onPress={() => onOpen(false)}
      />
    );
  }
  return (
    <>
      <Button
        kind="second"
        size="small"
        text={texts.combo_meal_not_on_sale}
        aria-label={`${texts.combo_meal_not_on_sale ?? ''} ${product.name}`}
        aria-disabled
        onPress={() => setIsTellingTimes(true)}
      />
      {isTellingTimes ? (
        <ComboTimeTipModal combo={product} onClose={() => setIsTellingTimes(false)} />
      ) : null}
    </>
  );
});

const styles = createStyles({
  item: { flex: 1, marginBottom: heights.gap, flexDirection: 'row', gap: sizes.gap },
  picture: {
    width: sizes.picture,
    height: sizes.picture,
    borderRadius: 10,
    backgroundColor: colors.ground,
  },
  pictureAbove: { position: 'absolute', left: 0, top: 0 },
  small: { width: sizes.smallPicture, height: sizes.smallPicture },
  besidePicture: { minHeight: sizes.smallPicture, marginLeft: sizes.smallPicture + sizes.gap },
  dim: { opacity: 0.7 },
  soldOut: {
    ...type.note,
    position: 'absolute',
    left: 0,
    right: 0,
    top: sizes.picture - 22,
    lineHeight: 22,
    borderBottomLeftRadius: 10,
    borderBottomRightRadius: 10,
    overflow: 'hidden',
    textAlign: 'center',
    color: '#fff',
    backgroundColor: 'rgba(52, 52, 52, 0.8)',
  },
  words: { flex: 1 },
  nameLine: { flexDirection: 'row', alignItems: 'center', gap: 3 },
  name: { ...type.label, flexShrink: 1, fontWeight: '600' },
  grey: { color: colors.quiet },
  nameImage: { width: 30, height: 14 },
  brand: { width: 12, height: 12 },
  tags: { marginTop: 3, flexDirection: 'row', alignItems: 'center', gap: 4, overflow: 'hidden' },
  label: { ...type.mark, paddingHorizontal: 4, borderRadius: 3, color: colors.text },
  offer: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 3 },
  icon: { width: 12, height: 12 },
  offerText: { ...type.note, flexShrink: 1, lineHeight: 15, color: colors.link },
  description: {
    ...type.note,
    marginTop: sizes.space,
    // Pushes the price to the bottom.
    marginBottom: 'auto',
  },
  terms: { ...type.note, color: colors.link },
  prices: { flexDirection: 'row', alignItems: 'baseline', gap: 5 },
  stacked: { flexDirection: 'column-reverse', alignItems: 'flex-start', gap: 0 },
  price: { ...type.item, lineHeight: sizes.price, fontWeight: '600' },
  struck: { ...type.note, textDecorationLine: 'line-through' },
  usual: { flexDirection: 'row', alignItems: 'baseline' },
  from: type.mark,
  tax: { ...type.mark, lineHeight: sizes.taxNote },
  taxBeside: { ...type.mark, marginLeft: 4 },
  action: { position: 'absolute', right: 0, justifyContent: 'center' },
  badge: {
    position: 'absolute',
    pointerEvents: 'none',
    top: -5,
    right: -6,
    minWidth: 16,
    minHeight: 16,
    paddingHorizontal: 4,
    borderRadius: 16,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.ink,
  },
  badgeText: { ...type.mark, color: '#fff' },
});
