import { getPrivacy } from '#/api/document';
import type { RouteParams } from '#/config/routes';
import { protocolTexts } from '#/texts/protocol';
import { RichTextPage } from './_document/RichTextPage';

export default class PrivacyPage extends RichTextPage<RouteParams['/pages/protocol/privacy']> {
  private get isHK() {
    return this.params.isHK === 'true';
  }

  protected override title() {
    return this.isHK ? protocolTexts.privacyHk : protocolTexts.privacy;
  }

  protected ask() {
    return getPrivacy(this.isHK ? 'hk' : '');
  }
}
