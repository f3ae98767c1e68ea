import { linkQuery, openLink, readLink } from '#/adapter/deepLinkRouter';
import { askModal } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { requirePlugin } from '#/adapter/systemUtil';
import { UiFeedback } from '#/adapter/uiFeedback';
import { UpdateManager } from '#/adapter/updateManager';
import { track } from '#/api/analytics';
import { IEventName } from '#/config/analyticsEvents';
import { colors } from '#/config/colors';
import { type RouteParams, routes } from '#/config/routes';
import { settings } from '#/config/settings';
import type { NavigationFailure } from '#/framework/stack';
import { Page } from '../Page';

/** Target of links from outside: forwards the customer and renders nothing. */
export default class TransferPage extends Page<RouteParams['/pages/transfer/index']> {
  static override settings = { navigationBarTitleText: 'marnivex' };

  override componentDidMount() {
    const { isPlugin, type, q = '' } = this.params;
    if (isPlugin && isPlugin !== 'false') this.openPlugin();
    else if (type === '1') void this.askForUpdate();
    else void this.follow(q);
  }

  private async follow(text: string) {
    const link = readLink(text);
    if (!link) return Navigator.tab(routes.menu);
    const { cityCode } = linkQuery(link.query);
    if (cityCode) track(IEventName.SCANQRCODE, '扫二维码进入(活动)', { cityCode });
    try {
      await openLink(link);
    } catch (failure) {
      void UiFeedback.showToast({ title: (failure as NavigationFailure).errMsg });
      Navigator.tab(routes.menu);
    }
  }

  private openPlugin() {
    const { airParam, pluginUrl, room_id } = this.params;
    try {
      const order = airParam && JSON.parse(airParam);
      const plugin = order?.is_daxin ? 'airportBPayPlugin' : 'airportPayPlugin';
      if (order) requirePlugin(plugin).setOrderData(order);
    } catch {
      void UiFeedback.showToast({ title: '机场插件参数获取失败' });
    }
    const player = `plugin-private://${settings.livePlayerPlugin}/pages/live-player-plugin`;
    const link = readLink(room_id ? `${player}?room_id=${room_id}` : (pluginUrl ?? ''));
    // The app has no plug-ins, so links to them open the menu.
    if (link) openLink(link).catch(() => Navigator.tab(routes.menu));
    else Navigator.tab(routes.menu);
  }

  private async askForUpdate() {
    const texts = this.texts('transfer');
    const kinds: Record<string, { content?: string; confirmText?: string; showCancel?: boolean }> =
      {
        2: {
          content: texts.transfer_update_suggestion,
          confirmText: texts.transfer_update_straightway,
          showCancel: true,
        },
        3: { content: texts.transfer_update_notice, confirmText: texts.transfer_update_confirm },
      };
    const { data = '' } = this.params;
    const { content = '', confirmText = '', showCancel = false } = kinds[data] ?? {};
    const isWanted = await askModal({
      title: texts.transfer_update_title,
      cancelText: texts.transfer_update_later,
      content,
      confirmText,
      showCancel,
      confirmColor: colors.gold,
    });
    if (isWanted) UpdateManager.applyUpdate();
    // There is nothing else on this page.
    else this.goBack();
    this.record(isWanted ? 'b' : 'a');
  }

  private record(updateChooseState: string) {
    track(IEventName.CHOOSE_UPDATE, '版本更新弹框选择', { updateChooseState });
  }

  render() {
    return null;
  }
}
