import PageToBuild from '../PageToBuild';

export default class MenuTabPage extends PageToBuild {}
