import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { FlatList, Text, View } from 'react-native';
import { tell, waiting } from '#/adapter/feedback';
import { isTurnedAway } from '#/api/client';
import type { ShopRecord } from '#/api/records/shop';
import { postStoreCollectCancel } from '#/api/shop';
import { Answered } from '#/components/Answered';
import { ItemShop } from '#/components/shop/ItemShop';
import { PageScroll } from '#/framework/PageScroll';
import { createStyles } from '#/framework/units';
import type { Answer } from '#/kit/Answer';
import { Icon } from '#/kit/Icon';
import { NoMoreLine } from '#/kit/NoMoreLine';
import { type } from '#/kit/type';
import { useLang } from '#/store/context';
import type { ShopChoice } from './ShopChoice';

interface Props {
  /** Shops that the customer uses often or has starred. */
  favourites: Answer<ShopRecord[]>;
  choice: ShopChoice;
}

export const TabStarShop = observer(({ favourites, choice }: Props) => {
  const texts = useLang('index');
  const [selected, select] = useState<number>();
  const removeStar = async ({ id }: ShopRecord) => {
    const request = postStoreCollectCancel({ shopId: id, collectionFlag: false });
    const { code } = await waiting(texts.common_loading, request);
    if (isTurnedAway(code)) return tell(texts.index_uncollect_failed);
    if (code === 0) tell(texts.index_uncollect_success);
    await favourites.reload();
  };
  const nothing = (
    <View style={styles.empty}>
      <Icon src="/img/choose_store/store_default_n.png" style={styles.picture} />
      <Text style={styles.text}>{texts.store_collect_default}</Text>
    </View>
  );
  return (
    <Answered isPart answer={favourites} skeleton={nothing}>
      {(shops) =>
        shops.length === 0 ? (
          nothing
        ) : (
          <FlatList
            renderScrollComponent={(scroll) => <PageScroll {...scroll} />}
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
                selectIndex={item.id === selected ? index : -1}
                isStar={item.collection_flag}
                starName={item.frequently_used ? texts.store_commonly_used : undefined}
                onItemClick={(shop) => {
                  select(item.id);
                  choice.choose(shop, { isKnown: true });
                }}
                onCancelStar={(shop) => void removeStar(shop)}
              />
            )}
          />
        )
      }
    </Answered>
  );
});

const styles = createStyles({
  list: { flex: 1, backgroundColor: '#eee' },
  content: { paddingTop: 16 },
  empty: { alignItems: 'center', gap: 12, paddingTop: 120, paddingHorizontal: 32 },
  picture: { width: 280, height: 158 },
  text: { ...type.text, textAlign: 'center' },
});
