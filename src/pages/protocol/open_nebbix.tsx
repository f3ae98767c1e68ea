import { getOpenNebbixNew } from '#/api/document';
import { RichTextPage } from './_document/RichTextPage';

export default class OpenNebbixAgreementPage extends RichTextPage {
  protected ask = getOpenNebbixNew;
}
