import { action, observable, observableRef, runInAction } from 'mobx';
import { UiFeedback } from '../../../../../adapter/uiFeedback';
import type { ShopRecord } from '../../../../../api/records/shop';
import { getMyStoreList, postStoreCollectCancel } from '../../../../../api/shop';
import { findPosition, locationOf } from '../../../../../components/shop/position';
import { LangStore } from '../../../../../store/lang';

/** The server lists it among the favourites; customers can't order there. */
const hiddenShop = 2;

/** The shops where the customer orders often, and those that they have starred. */
export class FavouriteShops {
  @observableRef accessor shops: ShopRecord[] = [];
  @observable accessor selected = -1;
  /** False as long as the server has told none: a guest has no favourites yet. */
  isLoaded = false;
  private loads = 0;

  async load() {
    this.loads += 1;
    const load = this.loads;
    const fix = await findPosition();
    const { code, data } = await getMyStoreList(fix ? locationOf(fix) : '');
    if (load !== this.loads || code !== 0 || !data) return;
    this.isLoaded = true;
    runInAction(() => {
      this.shops = data.filter(({ id }) => id !== hiddenShop);
    });
  }

  @action select(index: number) {
    this.selected = index;
  }

  async removeStar({ id }: ShopRecord) {
    const { code } = await postStoreCollectCancel({ shopId: id, collectionFlag: false });
    const { index_uncollect_success } = LangStore.getLang('', 'index');
    if (code === 0) void UiFeedback.showToast({ title: index_uncollect_success ?? '' });
    await this.load();
  }
}
