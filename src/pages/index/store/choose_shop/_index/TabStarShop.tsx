import { observer } from 'mobx-react-lite';
import { FlatList, Text, View } from 'react-native';
import { ItemShop } from '#/components/shop/ItemShop';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { AskAgain } from '#/kit/AskAgain';
import { FailedPage } from '#/kit/FailedPage';
import { Icon } from '#/kit/Icon';
import { NoMoreLine } from '#/kit/NoMoreLine';
import { useLang } from '#/store/context';
import type { FavouriteShops } from './FavouriteShops';
import type { ShopChoice } from './ShopChoice';

interface Props {
  list: FavouriteShops;
  choice: ShopChoice;
  retry: () => void;
}

/** The customer's own shops. */
export const TabStarShop = observer(({ list, choice, retry }: Props) => {
  const texts = useLang('index');
  const { shops, selected, hasFailed } = list;
  if (!shops && hasFailed) return <FailedPage retry={retry} />;
  if (!shops?.length) {
    return (
      <View style={styles.empty}>
        <Icon src="/img/choose_store/store_default_n.png" style={styles.picture} />
        <Text style={styles.text}>{texts.store_collect_default}</Text>
        {!shops && <AskAgain retry={retry} />}
      </View>
    );
  }
  return (
    <FlatList
      style={styles.list}
      contentContainerStyle={styles.content}
      data={shops}
      extraData={selected}
      keyExtractor={({ id }) => String(id)}
      ListFooterComponent={<NoMoreLine />}
      renderItem={({ item, index }) => (
        <ItemShop
          shop={item}
          index={index}
          selectIndex={selected}
          isStar={item.collection_flag}
          starName={item.frequently_used ? texts.store_commonly_used : undefined}
          onItemClick={(shop) => {
            list.select(index);
            choice.choose(shop, { isKnown: true });
          }}
          onCancelStar={(shop) => void list.removeStar(shop)}
        />
      )}
    />
  );
});

const styles = createStyles({
  list: { flex: 1, backgroundColor: '#eee' },
  content: { paddingTop: 16 },
  empty: { flex: 1, alignItems: 'center', paddingTop: 120, gap: 12 },
  picture: { width: 280, height: 158 },
  text: { paddingHorizontal: 32, fontSize: 14, textAlign: 'center', color: colors.quiet },
});
