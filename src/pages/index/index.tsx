import { Analytics } from '#/api/analytics';
import { MenuPage } from './_menu/MenuPage';

/** The menu as a tab, with statistics of the time spent there. */
export default class MenuTabPage extends MenuPage {
  private enterTime = 0;

  override componentDidShow() {
    super.componentDidShow();
    this.enterTime = Date.now();
  }

  override componentDidHide() {
    super.componentDidHide();
    const { enterTime } = this;
    const data = { eventId: '1.3.1.1', enterTime, leaveTime: Date.now() };
    Analytics.postUserBase({ type: 'show', data });
  }
}
