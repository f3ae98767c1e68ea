import { MenuPage } from '../_menu/MenuPage';

/** Where the members of a group order choose their drinks. */
export default class PartyMenuPage extends MenuPage {
  protected override get isParty() {
    return true;
  }
}
