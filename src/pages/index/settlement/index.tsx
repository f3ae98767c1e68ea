import { action, observable, observableRef, reaction, runInAction } from 'mobx';
import { Image, ScrollView, View } from 'react-native';
import { AppEvents } from '../../../adapter/appEvents';
import { Navigator } from '../../../adapter/navigate';
import { GetRoutePassParamSingleton } from '../../../adapter/routePassParams';
import { UiFeedback } from '../../../adapter/uiFeedback';
import type { OrderCoupon } from '../../../api/records/coupon';
import { holdAgainstMenu } from '../../../components/bag/holdAgainstMenu';
import { FailedPage } from '../../../components/FailedPage';
import { PaymentWay } from '../../../components/PaymentWay';
import { eventNames } from '../../../config/names';
import { type RouteParams, routes } from '../../../config/routes';
import { url } from '../../../framework/address';
import { on } from '../../../framework/pageResults';
import { createStyles, u } from '../../../framework/units';
import { Tappable } from '../../../platform/Tappable';
import { LangStore } from '../../../store/lang';
import { Page } from '../../Page';
import { Card } from './_index/Card';
import type { Checkout } from './_index/context';
import { CupSticker } from './_index/CupSticker';
import { MallSection } from './_index/MallSection';
import { MallShare } from './_index/MallShare';
import { OrderNumber } from './_index/OrderNumber';
import { PayChain } from './_index/PayChain';
import { PayGoods } from './_index/PayGoods';
import { PayMeans } from './_index/PayMeans';
import { Questions } from './_index/Questions';
import { SeckillShare } from './_index/SeckillShare';
import { SettTips } from './_index/SettTips';
import { Skeleton } from './_index/Skeleton';
import { TeaSection } from './_index/TeaSection';
import { TeaShare } from './_index/TeaShare';
import { modeType } from './_utils/records';

const shopShown = 3500;

/** The customer's selection becomes one order and one payment. */
export default class SettlementPage extends Page<RouteParams['/pages/index/settlement/index']> {
  static override settings = { disableScroll: true };

  /** The amounts are those of the present menu. */
  @observable accessor isReady = false;
  @observable accessor hasFailed = false;

  private readonly isSeckill = this.params.isSeckill === 'true';
  private readonly checkout: Checkout = {
    stores: this,
    isParty: this.params.isParty === '1',
    isAppoint: this.params.isAppoint === '1',
    seckillNo: this.isSeckill ? (this.params.activityNo ?? '') : undefined,
    isInView: () => this.isInView,
    awaits: (name, wanted) => this.awaits(name, wanted),
    after: (ms, run) => void this.after(ms, run),
  };
  readonly tea = new TeaShare(this.checkout);
  readonly mall = new (this.isSeckill ? SeckillShare : MallShare)(this.checkout);
  readonly means = new PayMeans(this.checkout, this.tea, this.mall);
  readonly chain = new PayChain(this.checkout, this.tea, this.mall, this.means);
  readonly sticker = new CupSticker(this.checkout);
}
