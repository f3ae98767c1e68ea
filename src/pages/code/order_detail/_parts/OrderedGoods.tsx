import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Text, View } from 'react-native';
import { getSrc } from '#/adapter/imageUtil';
import { type Currency, money } from '#/adapter/money';
import type { OrderItem, OrderRecord, OrderSet } from '#/api/records/order';
import { goodsStyles } from '#/components/GoodsRow';
import { OptionsText } from '#/components/OptionsText';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { FoldRow } from '#/kit/FoldRow';
import { type } from '#/kit/type';
import { optionsText } from '#/lang/phrases';
import { PlainImage } from '#/platform/PlainImage';
import { currencyOf } from '#/rules/orders/priceLines';
import { useLang } from '#/store/context';

const folded = 3;
/** `activity_type` of products redeemed at a special price. */
const redeemed = 1;

/** Ordered products, sets first. A long list shows only the first ones until it is opened. */
export const OrderedGoods = observer(({ order }: { order: OrderRecord }) => {
  const texts = useLang('code');
  const [isOpen, setIsOpen] = useState(false);
  const currency = currencyOf(order);
  const { set_items: sets, items } = order;
  const limit = isOpen ? Number.POSITIVE_INFINITY : folded;
  return (
    <>
      {sets.slice(0, limit).map((set, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the same may have been ordered twice.
        <SetRow key={index} set={set} currency={currency} />
      ))}
      {items.slice(0, Math.max(0, limit - sets.length)).map((item, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the same may have been ordered twice.
        <ItemRow key={index} item={item} currency={currency} />
      ))}
      {sets.length + items.length > folded && (
        <FoldRow
          isOpen={isOpen}
          onPress={() => setIsOpen(!isOpen)}
          more={texts.take_zhankai}
          less={texts.take_shouqi}
        />
      )}
    </>
  );
});

/** Options chosen for a product. Their text is in `name` within sets, and in `value` elsewhere. */
const optionsOf = ({ specifications, attributes, materials }: OrderItem, is: 'name' | 'value') =>
  [
    ...[...specifications, ...attributes].map((option) => option[is]),
    ...materials.map(({ name }) => name),
  ].filter((name): name is string => !!name);

const SetRow = observer(({ set, currency }: { set: OrderSet; currency: Currency }) => {
  const texts = useLang('code');
  return (
    <View style={styles.row}>
      <PlainImage uri={getSrc(set.set_url, 112)} style={goodsStyles.picture} />
      <View style={styles.about}>
        <View style={styles.line}>
          <TaggedName tag={texts.take_sale} name={set.set_name} />
          <Text style={goodsStyles.price}>{money(set.total_price, currency, 'sent')}</Text>
        </View>
        {set.items.map((part, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: a set may hold the same drink twice.
          <View key={index} style={styles.part}>
            <View style={styles.line}>
              <Text style={styles.partName}>{part.name}</Text>
              <Text style={goodsStyles.quiet}>{`x${part.quantity}`}</Text>
            </View>
            <Options names={optionsOf(part, 'name')} />
          </View>
        ))}
      </View>
    </View>
  );
});

const ItemRow = observer(({ item, currency }: { item: OrderItem; currency: Currency }) => {
  const texts = useLang('code');
  const { name, images, quantity, total_fee, discount_price, activity_type } = item;
  const isReduced = Number(discount_price) > 0;
  const tag = activity_type === redeemed ? texts.index_exchange : isReduced && texts.index_discount;
  return (
    <View style={styles.row}>
      <PlainImage uri={getSrc(images[0]?.url, 112)} style={goodsStyles.picture} />
      <View style={styles.about}>
        <View style={styles.line}>
          <TaggedName tag={tag || undefined} name={name} />
          <View style={styles.prices}>
            {isReduced && Number(total_fee) !== Number(discount_price) && (
              <Text style={[goodsStyles.quiet, styles.struck]}>
                {money(total_fee, currency, 'sent')}
              </Text>
            )}
            <Text style={goodsStyles.price}>
              {money(isReduced ? discount_price : total_fee, currency, 'sent')}
            </Text>
          </View>
        </View>
        <View style={styles.line}>
          <View style={styles.options}>
            <Options names={optionsOf(item, 'value')} />
          </View>
          <Text style={goodsStyles.quiet}>{`x${quantity}`}</Text>
        </View>
      </View>
    </View>
  );
});

const Options = ({ names }: { names: string[] }) =>
  names.length ? <OptionsText text={optionsText(names.join())} style={goodsStyles.quiet} /> : null;

/** The tag covers blank text at the start of the name, so that a long name can wrap below it. */
const TaggedName = ({ tag, name }: { tag?: string; name?: string }) => (
  <View style={styles.name}>
    <Text style={goodsStyles.name}>
      {!!tag && <Text style={styles.room}>{`${tag}\u2003 `}</Text>}
      {name}
    </Text>
    {!!tag && (
      <View aria-hidden style={styles.tag}>
        <Text style={styles.tagText}>{tag}</Text>
      </View>
    )}
  </View>
);

const styles = createStyles({
  row: { paddingVertical: 10, flexDirection: 'row' },
  about: { flex: 1, minHeight: 56, gap: 4 },
  line: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
  name: { flex: 1 },
  room: { ...type.mark, color: 'transparent' },
  tag: {
    position: 'absolute',
    top: 3,
    left: 0,
    paddingHorizontal: 4,
    borderRadius: 2,
    backgroundColor: colors.red,
  },
  tagText: { ...type.mark, color: '#fff' },
  prices: { flexDirection: 'row', alignItems: 'baseline', gap: 6 },
  struck: { textDecorationLine: 'line-through' },
  options: { flex: 1 },
  part: { marginTop: 2, gap: 2 },
  partName: { ...type.text, flexShrink: 1 },
});
