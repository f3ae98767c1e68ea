import PageToBuild from '../../PageToBuild';

export default class ComboPage extends PageToBuild {}
