import PageToBuild from '#/pages/PageToBuild';

export default class SeckillLineUpPage extends PageToBuild {}
