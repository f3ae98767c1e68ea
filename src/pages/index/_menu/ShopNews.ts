import { action, computed, observableRef } from 'mobx';
import type { ShopAd } from '#/api/records/ad';
import type { ShopNotices } from '#/api/records/shop';
import { getStoreAds, getStoreNotices } from '#/api/shop';
import { AppConfig } from '#/config/appConfig';
import { sortAds } from './list/productAds';
import type { Opening } from './opening';

interface Notices extends ShopNotices {
  shopId?: number;
}

interface Ads {
  shopId?: number;
  hash?: unknown;
  list: ShopAd[];
}

const noNotices: Notices = {};
const noAds: Ads = { list: [] };

const ofShop = <T extends { shopId?: number }>(shopId: number, ...news: T[]) =>
  news.find((one) => one.shopId === shopId);

/**
 * The notices and ads of a shop. They appear together with its menu, because phones take long to draw the
 * page. What can't be updated stays, unless it is another shop's.
 */
export class ShopNews {
  @observableRef accessor notices = noNotices;
  @observableRef private accessor shownAds = noAds;
  /** What has arrived last. It may be waiting for its menu. */
  private latest = { notices: noNotices, ads: noAds };

  constructor(private readonly hasMenuOf: (shopId: number) => boolean) {}

  get ads() {
    return this.shownAds.list;
  }

  /** Those that the list of products draws. */
  @computed get listAds() {
    return sortAds(this.ads);
  }

  get shared() {
    const share = this.ads.findLast(({ position }) => position === 'share');
    return { title: share?.content ?? '', imageUrl: share?.image_url || AppConfig.shareImgURL };
  }

  /** Shows what belongs to the shop whose menu appears. */
  @action show(shopId: number) {
    const { notices, ads } = this.latest;
    this.notices = ofShop(shopId, notices, this.notices) ?? noNotices;
    this.shownAds = ofShop(shopId, ads, this.shownAds) ?? noAds;
  }

  private keep(shopId: number, news: Partial<typeof this.latest>) {
    Object.assign(this.latest, news);
    if (this.hasMenuOf(shopId)) this.show(shopId);
  }

  async loadNotices({ shopId, isWanted }: Opening) {
    const { code, data } = await getStoreNotices({ shopId });
    if (code === 0 && isWanted()) this.keep(shopId, { notices: { ...data, shopId } });
  }

  async loadAds({ shopId, isWanted }: Opening) {
    const { data } = await getStoreAds({ shopId });
    if (!data?.shop_advertise || !isWanted()) return;
    const { hash_code: hash, shop_advertise: list } = data;
    const known = ofShop(shopId, this.latest.ads, this.shownAds);
    if (!known || known.hash !== hash) this.keep(shopId, { ads: { shopId, hash, list } });
  }
}
