import { observableRef, runInAction } from 'mobx';
import { getSimCountryIso } from '#/adapter/nativeUtil';
import { findAgreements } from '#/api/agreement';
import type { Agreement } from '#/api/records/agreement';
import { Page } from '#/pages/Page';

/** Knows the agreements of the region that the phone's SIM is from, and shows nothing yet. */
export default class GiftCardAgreementListPage extends Page {
  @observableRef accessor agreements: Agreement[] = [];

  override componentDidMount() {
    void this.load();
  }

  private async load() {
    const found = await findAgreements(await getSimCountryIso());
    runInAction(() => {
      this.agreements = found ?? [];
    });
  }

  render() {
    return null;
  }
}
