import { action, observableRef, runInAction } from 'mobx';
import { Navigator } from '#/adapter/navigate';
import { checkPartyActivity, checkPartyActivityB } from '#/api/party';
import { AppConfig } from '#/config/appConfig';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import type { RoomPage } from './context';
import type { Room } from './Room';

const picture = (path: string) => `${AppConfig.hosts.cdn}/img/party/${path}`;

interface Shown {
  isShowActivityIcon?: boolean;
  actDoingEntrIcon?: string;
  activityTips?: string;
  shareImg?: string;
  tipsWindowUrl?: string;
}

/** The shop's promotion for group orders, if it has one. */
export class Activity {
  @observableRef accessor shown: Shown = {};
  private shopId?: number;

  constructor(
    private readonly page: RoomPage,
    private readonly room: Room,
  ) {}

  get icon() {
    return this.shown.actDoingEntrIcon || picture('activity1.gif');
  }

  @action load(shopId: number) {
    const isAwaited = this.page.awaits('activity');
    // Each shop has its own promotion, or none.
    if (shopId !== this.shopId) this.shown = {};
    this.shopId = shopId;
    const show = (change: Shown) =>
      runInAction(() => {
        if (isAwaited()) this.shown = { ...this.shown, ...change };
      });
    return Promise.all([this.checkActivity(shopId, show), this.checkActivityB(shopId, show)]);
  }

  private async checkActivity(shopId: number, show: (change: Shown) => void) {
    const { code, data } = await checkPartyActivity(shopId);
    if (code !== 0 || !data) return;
    const { actDoingEntrIcon, activityTips, shareImg } = data;
    show({ isShowActivityIcon: true, actDoingEntrIcon, activityTips, shareImg });
  }

  private async checkActivityB(shopId: number, show: (change: Shown) => void) {
    const { code, data } = await checkPartyActivityB(shopId);
    if (code !== 0 || !data?.tips_window) return;
    const actDoingEntrIcon = picture('activity/tips_icon.gif');
    show({ isShowActivityIcon: true, actDoingEntrIcon, tipsWindowUrl: data.tips_window_url });
  }

  onGoActivityPage = () => {
    const { tipsWindowUrl } = this.shown;
    const { no, order } = this.room;
    const draw = url(routes.partyActivity, { id: no, no: order?.orderNo || undefined });
    Navigator.to(tipsWindowUrl || draw);
  };
}
