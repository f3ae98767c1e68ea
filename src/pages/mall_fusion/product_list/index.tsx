import { Page } from '#/pages/Page';

export default class MallFusionProductListPage extends Page {
  static override settings = { navigationStyle: 'custom' as const, disableScroll: true };

  render() {
    return null;
  }
}
