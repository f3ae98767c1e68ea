import { LostPage } from '#/components/LostPage';
import { Page } from '#/pages/Page';

/** Inside the messenger a plugin of its own stands here; a phone's app has none. */
export default class InvoiceBatchAuthPage extends Page {
  static override settings = { disableScroll: true };

  render() {
    return <LostPage />;
  }
}
