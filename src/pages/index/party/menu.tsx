import { leavePage } from '#/framework/stack';
import { MenuPage } from '../_menu/MenuPage';

/** Where the members of a group order choose their drinks. */
export default class PartyMenuPage extends MenuPage {
  protected override get isParty() {
    return true;
  }

  override componentDidMount() {
    // After a reload only the room below knows what the customer has chosen.
    if (this.user.partyOrder) super.componentDidMount();
    else leavePage();
  }
}
