import { action, observable, runInAction } from 'mobx';
import { Observer } from 'mobx-react-lite';
import { ScrollView, Text, View } from 'react-native';
import { LocationAdapter } from '../../adapter/location';
import { LogReporter } from '../../adapter/logReporter';
import { isIphoneX } from '../../adapter/nativeUtil';
import { Analytics } from '../../api/analytics';
import { asksForLogin } from '../../api/client';
import { CustomerServiceButton } from '../../components/CustomerServiceButton';
import { LoginWrapper } from '../../components/LoginWrapper';
import { MenuRow } from '../../components/MenuRow';
import { colors } from '../../config/colors';
import { routes } from '../../config/routes';
import { createStyles } from '../../framework/units';
import { Page } from '../Page';
import { cardShadow } from './_index/cardShadow';
import { HeaderInfo } from './_index/HeaderInfo';

/** Scrolled this far, the floating header is opaque. */
const opaqueFrom = 125;

export default class MyPage extends Page {
  static override settings = { navigationStyle: 'custom' as const, disableScroll: true };

  @observable accessor isMainland = false;
  /** Of the floating header, which is not there at 0. */
  @observable accessor headerOpacity = 0;

  private enterTime = 0;

  override componentDidShow() {
    this.enterTime = Date.now();
    void this.refreshUser();
    void this.findRegion();
  }

  override componentDidHide() {
    const stay = { enterTime: this.enterTime, leaveTime: Date.now() };
    Analytics.postUserBase({ type: 'show', data: { eventId: '1.6.1.1', ...stay } });
  }

  private async refreshUser() {
    const { code } = await this.user.refreshUser();
    if (asksForLogin(code)) this.user.updateUser({ is_guest: true });
  }

  private async findRegion() {
    try {
      const region = await LocationAdapter.getRegion();
      runInAction(() => {
        this.isMainland = region === 'CN';
      });
    } catch (error) {
      void LogReporter.script(error, 'pages/my/index#componentDidShow#getRegion');
    }
  }

  @action private scroll(offset: number) {
    this.headerOpacity = offset > 1 ? Math.min(offset / opaqueFrom, 1) : 0;
  }

  private renderFloatingHeader() {
    if (!this.headerOpacity) return null;
    const statusBar = isIphoneX() ? styles.tallStatusBar : styles.statusBar;
    return (
      <View style={[styles.header, statusBar, { opacity: this.headerOpacity }]}>
        <Text role="heading" style={styles.title}>
          {this.texts('my').member_my}
        </Text>
      </View>
    );
  }

  private renderCustomerService() {
    const row = <MenuRow content={this.texts('my').member_menu_contact} />;
    if (this.user.userInfo.is_guest) return row;
    return <CustomerServiceButton>{row}</CustomerServiceButton>;
  }

  private renderMainlandRows() {
    const texts = this.texts('my');
    return (
      <>
        {this.renderCustomerService()}
        <MenuRow content={texts.member_menu_message_center} href={routes.messageCenter} />
      </>
    );
  }

  render() {
    return (
      <LoginWrapper>
        <ScrollView
          style={this.isMainland && styles.mainland}
          bounces={false}
          scrollEventThrottle={16}
          onScroll={({ nativeEvent }) => this.scroll(nativeEvent.contentOffset.y)}
        >
          <HeaderInfo />
          <View style={styles.rows}>
            {this.isMainland && this.renderMainlandRows()}
            <MenuRow content={this.texts('my').setting} href={routes.setting} hasBottom={false} />
          </View>
        </ScrollView>
        {/* Scrolling redraws nothing but this. */}
        <Observer>{() => this.renderFloatingHeader()}</Observer>
      </LoginWrapper>
    );
  }
}

const styles = createStyles({
  mainland: { backgroundColor: '#f8f8f8' },
  /** Goes on below the header's card. */
  rows: {
    marginHorizontal: 16,
    marginBottom: 24,
    borderBottomLeftRadius: 8,
    borderBottomRightRadius: 8,
    overflow: 'hidden',
    backgroundColor: '#fff',
    ...cardShadow,
  },
  header: {
    position: 'absolute',
    top: 0,
    width: '100%',
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#fff',
  },
  statusBar: { height: 64, paddingTop: 20 },
  tallStatusBar: { height: 88, paddingTop: 44 },
  title: { fontSize: 17, fontWeight: '600', color: colors.ink },
});
