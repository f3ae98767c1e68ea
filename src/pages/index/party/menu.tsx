import PageToBuild from '../../PageToBuild';

export default class PartyMenuPage extends PageToBuild {}
