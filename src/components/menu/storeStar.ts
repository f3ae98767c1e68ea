import { useEffect, useRef, useState } from 'react';
import { UiFeedback } from '#/adapter/uiFeedback';
import { postStoreCollectCancel } from '#/api/shop';
import { LangStore } from '#/lang/langStore';
import { useStores } from '#/store/context';
import { debounceAfter } from '#/utils/asyncUtil';

/** Whether the current shop is a favourite, and a function to change that. */
export function useStoreStar() {
  const { user, shoppingBagStore } = useStores();
  const { shop } = shoppingBagStore;
  const [isStarred, setIsStarred] = useState(!!shop.collection_flag);
  useEffect(() => setIsStarred(!!shop.collection_flag), [shop]);
  const latest = useRef(isStarred);
  latest.current = isStarred;

  const [send] = useState(() =>
    debounceAfter(async (shopId: number, wanted: boolean) => {
      const { code } = await postStoreCollectCancel({ shopId, collectionFlag: wanted });
      const texts = LangStore.getLang('', 'index');
      const [done, failed] = wanted
        ? [texts.index_collect_success, texts.index_collect_failed]
        : [texts.index_uncollect_success, texts.index_uncollect_failed];
      void UiFeedback.showToast({ title: (code === 0 ? done : failed) ?? '' });
      if (code !== 0 && shoppingBagStore.shop.id === shopId) setIsStarred(!wanted);
    }, 200),
  );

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
