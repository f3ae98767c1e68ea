import { getRule } from '#/api/document';
import type { RuleDocument } from '#/api/records/document';
import type { RouteParams } from '#/config/routes';
import { protocolTexts } from '#/texts/protocol';
import { DocumentPage } from '../DocumentPage';
import { rules } from './_document/blocks';

export default class RuleDocumentPage extends DocumentPage<
  RuleDocument,
  RouteParams['/pages/protocol/rule']
> {
  protected override closesWhenRefused = true;

  protected override title(document?: RuleDocument) {
    return document?.title || protocolTexts.title;
  }

  protected override async load() {
    if (this.params.name) return super.load();
    this.close(protocolTexts.missing);
  }

  protected ask() {
    return getRule(this.params.name ?? '');
  }

  protected draw = rules;
}
