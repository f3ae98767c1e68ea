import { getRuleMemberContent } from '#/api/document';
import { RichTextPage } from './_document/RichTextPage';

export default class MemberRuleAgreementPage extends RichTextPage {
  protected ask = getRuleMemberContent;
}
