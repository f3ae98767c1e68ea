import { leavePage } from '#/framework/stack';
import { MenuPage } from '../_menu/MenuPage';

/** The menu in which members of a group order choose their drinks. */
export default class PartyMenuPage extends MenuPage {
  protected override get isParty() {
    return true;
  }

  override componentDidMount() {
    super.componentDidMount();
    this.closeForNextCustomer();
  }

  override componentDidShow() {
    // The bag may be empty after a reload, or hold the whole group's drinks after the checkout. The page of the group
    // order then has to fill it again.
    if (this.shoppingBagStore.choosingFor) super.componentDidShow();
    else leavePage();
  }
}
