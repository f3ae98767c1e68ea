import { View } from 'react-native';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { MenuRow } from '#/components/MenuRow';
import { AppConfig } from '#/config/appConfig';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { together } from '#/lang/phrases';
import { Page } from '#/pages/Page';

const { versionCode } = AppConfig;

export default class MorePage extends Page {
  static override settings = { backgroundColor: colors.ground };

  override componentDidMount() {
    this.setTitle(() => this.texts('my').member_menu_more);
  }

  render() {
    const texts = this.texts('member');
    const { about_vy_version } = this.texts('about_vy');
    return (
      <LoginWrapper>
        <View style={styles.group}>
          <MenuRow content={texts.member_menu_info} href={routes.personProfile} hasBottom={false} />
          <MenuRow
            content={texts.member_menu_about_vy}
            tipContent={together(about_vy_version, `(${versionCode})`)}
            href={routes.about}
            hasBottom={false}
          />
        </View>
      </LoginWrapper>
    );
  }
}

const styles = createStyles({
  group: { margin: 12, borderRadius: 12, overflow: 'hidden', backgroundColor: '#fff' },
});
