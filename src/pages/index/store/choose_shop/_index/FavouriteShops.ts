import { action, observable, observableRef, runInAction } from 'mobx';
import { findPosition } from '#/adapter/location';
import { UiFeedback } from '#/adapter/uiFeedback';
import type { ShopRecord } from '#/api/records/shop';
import { getMyStoreList, postStoreCollectCancel } from '#/api/shop';
import { LangStore } from '#/lang/langStore';
import { locationOf } from '#/rules/shop/position';
import { soundShop } from '#/rules/shop/soundShop';
import { listIn } from '#/utils/shape';

/** The server lists it among the favourites; customers can't order there. */
const hiddenShop = 2;

/** The shops where the customer orders often, and those that they have starred. */
export class FavouriteShops {
  /** None as long as the server has told none: a guest has no favourites yet. */
  @observableRef accessor shops: ShopRecord[] | undefined;
  @observable accessor hasFailed = false;
  @observable accessor selected = -1;
  private loads = 0;

  @action async load() {
    this.loads += 1;
    const load = this.loads;
    this.hasFailed = false;
    const fix = await findPosition();
    const { code, data } = await getMyStoreList(fix ? locationOf(fix) : '');
    if (load !== this.loads) return;
    const answered = code === 0 ? listIn(data, soundShop) : undefined;
    runInAction(() => {
      this.hasFailed = !answered;
      if (answered) this.shops = answered.filter(({ id }) => id !== hiddenShop);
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
