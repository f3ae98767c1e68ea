import { observable, runInAction } from 'mobx';
import { Navigator } from '../../adapter/navigate';
import { UiFeedback } from '../../adapter/uiFeedback';
import { getRule } from '../../api/agreement';
import type { RuleDocument } from '../../api/records/document';
import type { RouteParams } from '../../config/routes';
import { rules } from './_document/blocks';
import { DocumentPage } from './_document/DocumentPage';

export default class RuleDocumentPage extends DocumentPage<
  RuleDocument,
  RouteParams['/pages/protocol/rule']
> {
  @observable accessor documentTitle = '';
  protected place = '/pages/protocol/rule/index';

  protected override title() {
    return this.documentTitle || this.texts('protocol').protocol_title;
  }

  protected override async load() {
    if (this.params.name) return super.load();
    void UiFeedback.showToast({ title: this.texts('protocol').protocol_missing ?? '' });
  }

  protected ask() {
    return getRule(this.params.name ?? '');
  }

  protected draw(document: RuleDocument) {
    const content = rules(document);
    runInAction(() => {
      this.documentTitle = document.title;
    });
    return content;
  }

  protected override refuse(message = '') {
    Navigator.back();
    void UiFeedback.showToast({ title: message });
  }
}
