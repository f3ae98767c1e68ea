import { getOpenNebbixNew } from '#/api/agreement';
import { RichTextPage } from './_document/RichTextPage';

export default class OpenNebbixAgreementPage extends RichTextPage {
  protected place = '/pages/protocol/open_nebbix/index';
  protected ask = getOpenNebbixNew;
}
