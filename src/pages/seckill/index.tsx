import PageToBuild from '#/pages/PageToBuild';

export default class SeckillHomePage extends PageToBuild {}
