import { getRuleMemberContent } from '#/api/agreement';
import { RichTextPage } from './_document/RichTextPage';

export default class MemberRuleAgreementPage extends RichTextPage {
  protected place = '/pages/protocol/protocol_rule_member/index';
  protected ask = getRuleMemberContent;
}
