import { useEffect, useRef, useState } from 'react';
import { UiFeedback } from '#/adapter/uiFeedback';
import { postStoreCollectCancel } from '#/api/shop';
import { LangStore } from '#/lang/langStore';
import { useStores } from '#/store/context';
import { debounceAfter, oneByOne } from '#/utils/asyncUtil';

/** Whether the current shop is a favourite, and a function to change that. */
export function useStoreStar() {
  const { user, shoppingBagStore } = useStores();
  const { shop } = shoppingBagStore;
  const [isStarred, setIsStarred] = useState(!!shop.collection_flag);
  /** What the server has. */
  const saved = useRef(isStarred);
  useEffect(() => {
    saved.current = !!shop.collection_flag;
    setIsStarred(saved.current);
  }, [shop]);
  const latest = useRef(isStarred);
  latest.current = isStarred;

  const [send] = useState(() => {
    const inTurn = oneByOne();
    let pending = 0;
    return debounceAfter(async (shopId: number, wanted: boolean) => {
      pending += 1;
      // One after the other, or an earlier change could arrive last.
      const { code } = await inTurn(() =>
        postStoreCollectCancel({ shopId, collectionFlag: wanted }),
      );
      pending -= 1;
      const isPresent = shoppingBagStore.shop.id === shopId;
      if (code === 0 && isPresent) saved.current = wanted;
      if (pending) return;
      const texts = LangStore.getLang('', 'index');
      const [done, failed] = wanted
        ? [texts.index_collect_success, texts.index_collect_failed]
        : [texts.index_uncollect_success, texts.index_uncollect_failed];
      void UiFeedback.showToast({ title: (code === 0 ? done : failed) ?? '' });
      if (isPresent) setIsStarred(saved.current);
    }, 200);
  });

  const toggle = () =>
    void user.checkLoginPipeline({
      loginCallBack: () => {
        const { id } = shoppingBagStore.shop;
        if (!id) return;
        setIsStarred(!latest.current);
        send(id, !latest.current);
      },
    });
  return { isStarred, toggle };
}
