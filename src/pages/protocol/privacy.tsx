import { getPrivacy } from '#/api/agreement';
import type { RouteParams } from '#/config/routes';
import { RichTextPage } from './_document/RichTextPage';

export default class PrivacyPage extends RichTextPage<RouteParams['/pages/protocol/privacy']> {
  protected place = '/pages/protocol/privacy/index';

  private get isHK() {
    return this.params.isHK === 'true';
  }

  protected override title() {
    const texts = this.texts('protocol');
    return this.isHK ? texts.protocol_privacy_hk : texts.protocol_privacy;
  }

  protected ask() {
    return getPrivacy(this.isHK ? 'hk' : '');
  }
}
