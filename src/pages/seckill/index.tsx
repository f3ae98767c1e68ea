import type { RouteParams } from '#/config/routes';
import { Page } from '#/pages/Page';
import { SeckillOrdersTab } from './seckill_order';

export default class SeckillHomePage extends Page<RouteParams['/pages/seckill/index']> {
  static override settings = { disableScroll: true };
  render() {
    return <SeckillOrdersTab tabIndex={this.params.tabIndex} />;
  }
}
