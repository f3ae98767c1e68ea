import PageToBuild from '../../../PageToBuild';

export default class ChooseShopPage extends PageToBuild {}
