import { runInAction } from 'mobx';
import { useRef, useState } from 'react';
import { UiFeedback } from '#/adapter/uiFeedback';
import { postStoreCollectCancel } from '#/api/shop';
import { LangStore } from '#/lang/langStore';
import { useStores } from '#/store/context';
import { debounceAfter, oneByOne } from '#/utils/asyncUtil';

interface Wish {
  shopId: number;
  collectionFlag: boolean;
}

/** Whether the current shop is a favourite, and a function to change that. */
export function useStoreStar() {
  const { user, shoppingBagStore } = useStores();
  const { id, collection_flag } = shoppingBagStore.shop;
  /** The customer's last tap, until the server has answered it. */
  const [wish, setWish] = useState<Wish>();
  const isStarred = wish && wish.shopId === id ? wish.collectionFlag : !!collection_flag;
  const latest = useRef(isStarred);
  latest.current = isStarred;

  const [send] = useState(() => {
    const inTurn = oneByOne();
    let pending = 0;
    return debounceAfter(async (wanted: Wish) => {
      const { shopId, collectionFlag } = wanted;
      pending += 1;
      // One after the other, or an earlier change could arrive last.
      const { code } = await inTurn(() => postStoreCollectCancel(wanted));
      pending -= 1;
      const { shop } = shoppingBagStore;
      if (code === 0 && shop.id === shopId) {
        runInAction(() => {
          shoppingBagStore.shop = { ...shop, collection_flag: collectionFlag };
        });
      }
      setWish((now) => (now === wanted ? undefined : now));
      if (pending) return;
      const texts = LangStore.getLang('', 'index');
      const [done, failed] = collectionFlag
        ? [texts.index_collect_success, texts.index_collect_failed]
        : [texts.index_uncollect_success, texts.index_uncollect_failed];
      void UiFeedback.showToast({ title: (code === 0 ? done : failed) ?? '' });
    }, 200);
  });

  const toggle = () =>
    void user.checkLoginPipeline({
      loginCallBack: () => {
        const { id: shopId } = shoppingBagStore.shop;
        if (!shopId) return;
        const wanted = { shopId, collectionFlag: !latest.current };
        setWish(wanted);
        send(wanted);
      },
    });
  return { isStarred, toggle };
}
