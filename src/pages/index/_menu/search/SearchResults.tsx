import { observer } from 'mobx-react-lite';
import { memo } from 'react';
import { FlatList, Text } from 'react-native';
import { getSrc } from '#/adapter/imageUtil';
import { getSystemInfoSync } from '#/adapter/systemUtil';
import { colors } from '#/config/colors';
import { createStyles, hasLargeText, u } from '#/framework/units';
import { type } from '#/kit/type';
import { PlainButton, PlainText, PlainView } from '#/platform/Plain';
import { PlainImage } from '#/platform/PlainImage';
import { placeholderPicture } from '#/rules/menu/gallery';
import { type FoundProduct, runsOf } from '#/rules/menu/searchMatches';
import { useStores } from '#/store/context';
import { menuTexts } from '#/texts/menu';
import { NameMarks } from './NameMarks';

interface Props {
  found: readonly FoundProduct[];
  /** The query that these results belong to. */
  query: string;
  onPick: (product: FoundProduct) => void;
}

/** Search results. Typing doesn't rerender them while the props stay the same objects. */
export const SearchResults = observer(({ found, query, onPick }: Props) => {
  const { shoppingBagStore } = useStores();
  const isLarge = hasLargeText();
  // Unlike the menu, the search shows Japanese prices with tax.
  const taxNote = shoppingBagStore.isShowUnIncludeTaxPrice
    ? (isLarge ? '\n' : ' ') + menuTexts.includeTaxPrice
    : '';
  const rowHeight = u(60);
  return (
    <FlatList
      data={found}
      keyExtractor={({ productId }) => String(productId)}
      // Large names need more lines, so that their rows have to be measured.
      getItemLayout={
        isLarge
          ? undefined
          : (_, index) => ({ length: rowHeight, offset: rowHeight * index, index })
      }
      initialNumToRender={Math.ceil(getSystemInfoSync().windowHeight / rowHeight)}
      // Two screens above and below the one in view. With fewer, fast scrolling shows white space.
      windowSize={5}
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode="on-drag"
      renderItem={({ item }) => (
        <ResultRow
          product={item}
          query={query}
          isLarge={isLarge}
          price={shoppingBagStore.money(item.price) + taxNote}
          onPick={onPick}
        />
      )}
    />
  );
});

interface RowProps {
  product: FoundProduct;
  query: string;
  isLarge: boolean;
  price: string;
  onPick: (product: FoundProduct) => void;
}

/** Memoized, because the list renders all its rows again whenever it adds some. */
const ResultRow = memo(({ product, query, isLarge, price, onPick }: RowProps) => (
  <PlainButton
    aria-label={`${product.productName} ${price}`}
    style={styles.row}
    onPress={() => onPick(product)}
  >
    <PlainImage
      uri={getSrc(product.images?.[0]?.url || placeholderPicture, 88)}
      style={styles.picture}
    />
    <PlainView style={styles.names}>
      <Text numberOfLines={isLarge ? undefined : 1} style={styles.name}>
        {runsOf(product.productName, query).map(({ text, isMatch, at }) => (
          <Text key={at} style={isMatch && styles.match}>
            {text}
          </Text>
        ))}
      </Text>
      <NameMarks product={product} />
    </PlainView>
    <PlainText style={styles.price}>{price}</PlainText>
  </PlainButton>
));

const styles = createStyles({
  row: {
    minHeight: 60,
    paddingVertical: 8,
    paddingHorizontal: 16,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
  },
  picture: { width: 44, height: 44, borderRadius: 8, backgroundColor: colors.ground },
  names: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 4 },
  name: { ...type.label, flexShrink: 1 },
  match: { color: colors.quiet },
  price: { ...type.label, textAlign: 'right' },
});
