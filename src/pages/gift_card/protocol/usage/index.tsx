import { observableRef, runInAction } from 'mobx';
import { getSimCountryIso } from '#/adapter/nativeUtil';
import { findAgreements } from '#/api/agreement';
import type { Agreement } from '#/api/records/agreement';
import { Page } from '#/pages/Page';

/** Loads the agreements for the region of the phone's SIM card. It doesn't display them yet. */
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
