import { Text, View } from 'react-native';
import { LogReporter } from '#/adapter/logReporter';
import { type AmountForm, type Currency, money } from '#/adapter/money';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { navigateTo } from '#/framework/stack';
import { createStyles, u } from '#/framework/units';
import { quantityText } from '#/lang/phrases';
import { Tappable } from '#/platform/Tappable';
import { GoodsRow, GoodsTag, goodsStyles } from './GoodsRow';
import { OptionsText } from './OptionsText';

interface Props {
  image?: string;
  /** Empty while the item loads: a skeleton is shown. */
  name?: string;
  desc?: string;
  currency: Currency;
  /** Form of the prices. By default, orders show them as the server has sent them. */
  form?: AmountForm;
  price?: number | string;
  /** Ignored unless it is above 0. */
  discountPrice?: number | string;
  quantity?: number | string;
  /** 0 none, 1 in an offer, 2 an add-on, 3 from a flash sale. */
  showTag?: number;
  showBottomLine?: boolean;
  /** The item's number in the department store. If set, a tap opens its page. */
  itemNo?: number | string;
}

const marks = [undefined, 'markOffer', 'markAddOn', 'markSale'] as const;

/** An item of an order in a list. */
export function GoodsItem(props: Props) {
  const { image, name, showBottomLine, itemNo } = props;
  const row = (
    <GoodsRow image={name && image} showBottomLine={showBottomLine}>
      {name ? <Content {...props} /> : <Skeleton />}
    </GoodsRow>
  );
  if (!itemNo) return row;

  const open = () =>
    navigateTo(url(routes.mallFusionProductDetail, { itemNo })).catch((error) =>
      LogReporter.script(error, 'components/GoodsItem', { itemNo }),
    );
  return (
    <Tappable role="link" onPress={open}>
      {row}
    </Tappable>
  );
}

function Content(props: Props) {
  const {
    name,
    desc,
    currency,
    form = 'sent',
    price,
    discountPrice = -1,
    quantity = 1,
    showTag = 0,
  } = props;
  const mark = marks[showTag];
  const reduced = Number(discountPrice) > 0;
  return (
    <View style={styles.about}>
      <View style={goodsStyles.head}>
        <View style={goodsStyles.title}>
          {mark && <GoodsTag mark={mark} size={u(16)} />}
          <Text style={goodsStyles.name}>{name}</Text>
        </View>
        {reduced && (
          <Text style={[goodsStyles.quiet, styles.struck]}>{money(price, currency, form)}</Text>
        )}
        <Text style={goodsStyles.price}>
          {money(reduced ? discountPrice : price, currency, form)}
        </Text>
      </View>
      {/* A line of its own gives long options the full width, however long the prices are. */}
      <View style={styles.line}>
        <OptionsText text={desc ?? ''} style={[goodsStyles.quiet, styles.desc]} />
        <Text style={goodsStyles.quiet}>{quantityText(quantity)}</Text>
      </View>
    </View>
  );
}

const Skeleton = () => (
  <>
    <View style={goodsStyles.picture} />
    <View style={styles.about}>
      <View style={[styles.bar, { width: u(100), height: u(20) }]} />
      <View style={[styles.bar, { width: u(250), height: u(15) }]} />
    </View>
  </>
);

const styles = createStyles({
  about: { flex: 1, gap: 4 },
  line: { flexDirection: 'row', alignItems: 'baseline', gap: 10 },
  desc: { flex: 1 },
  struck: { textDecorationLine: 'line-through' },
  bar: { maxWidth: '100%', borderRadius: 2, backgroundColor: '#F2F2F2' },
});
