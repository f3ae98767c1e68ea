import { leavePage } from '#/framework/stack';
import { MenuPage } from '../_menu/MenuPage';

/** The menu in which members of a group order choose their drinks. */
export default class PartyMenuPage extends MenuPage {
  protected override get isParty() {
    return true;
  }

  override componentDidMount() {
    // After a reload the page of the group order has to load the customer's drinks first.
    if (this.user.partyOrder) super.componentDidMount();
    else leavePage();
  }
}
