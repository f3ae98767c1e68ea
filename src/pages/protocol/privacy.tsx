import { getPrivacy } from '../../api/agreement';
import { RichTextPage } from './_document/RichTextPage';

export default class PrivacyPage extends RichTextPage<{ isHK?: string }> {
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
