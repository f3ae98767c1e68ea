import { action, observable } from 'mobx';
import { Text, View } from 'react-native';
import { ErrorMonitor } from '#/adapter/errorMonitor';
import { tell } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { UiFeedback } from '#/adapter/uiFeedback';
import { asksForLogin, isTurnedAway } from '#/api/client';
import { judgeSetBirthdayJava, setBirthdayJava } from '#/api/user';
import { logInAndGoOn } from '#/components/login/askLogin';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { colors } from '#/config/colors';
import { type RouteParams, routes } from '#/config/routes';
import { url } from '#/framework/address';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { Page } from '#/pages/Page';
import { memberTexts } from '#/texts/member';
import { oneceRunFunction } from '#/utils/asyncUtil';
import { BirthdayRow } from '../profile/_index/BirthdayRow';

/** Next page by `codeType`. */
const nextPages: Record<string, string> = {
  2: url(routes.exchangeResult, { codeType: 1 }),
  3: routes.openNebbixSuccess,
};

export default class SetBirthdayPage extends Page<RouteParams['/pages/member/setbrithday/index']> {
  static override settings = { backgroundColor: colors.ground };

  /** Format "YYYY-MM-DD". */
  @observable accessor birthday = '';

  override componentDidMount() {
    this.setTitle(() => this.texts('setbirthday').setbirthday_title);
  }

  @action private choose(date: string) {
    this.birthday = date;
  }

  private confirm = oneceRunFunction(async () => {
    const { birthday, user, params } = this;
    const { setbirthday_placeholder: hint = '' } = this.texts('setbirthday');
    if (!birthday) return UiFeedback.showToast({ title: hint });
    void UiFeedback.showLoading({ title: memberTexts.changing });
    const { code, msg } = await setBirthdayJava(birthday);
    // The birthday may be set already, because a response was lost or it was set in another window.
    const isUnsure = code !== 0 && !isTurnedAway(code);
    const earlier = isUnsure ? (await judgeSetBirthdayJava()).data?.birthday : undefined;
    const known = code === 0 ? birthday : earlier;
    UiFeedback.hideLoading();
    if (known) user.updateBirthday(known);
    else if (this.isInView && asksForLogin(code)) logInAndGoOn(user, () => this.confirmSafely());
    const next = nextPages[params.codeType ?? ''];
    if (known && next && this.isInView) return Navigator.redirect(next);
    if (known !== birthday && !asksForLogin(code)) tell(msg);
  });

  private confirmSafely() {
    this.confirm().catch((error) => {
      UiFeedback.hideLoading();
      void ErrorMonitor.pointScriptError({ error, page: 'src/store/profile_store' });
    });
  }

  render() {
    const texts = this.texts('setbirthday');
    return (
      <LoginWrapper>
        <View style={styles.tip}>
          <Icon src="/img/my/icon_tip.png" style={styles.icon} />
          <Text style={styles.tipText}>{texts.setbirthday_check_tip}</Text>
        </View>
        <View style={styles.row}>
          <BirthdayRow
            value={this.birthday}
            placeholder={texts.setbirthday_placeholder}
            onChangeBirthday={(date) => this.choose(date)}
          />
        </View>
        <View style={styles.foot}>
          <Button text={texts.common_confirm} onPress={() => this.confirmSafely()} />
          <Text style={styles.warning}>{texts.setbirthday_comfirm_tip}</Text>
        </View>
      </LoginWrapper>
    );
  }
}

const styles = createStyles({
  tip: { flexDirection: 'row', gap: 6, paddingVertical: 16, paddingHorizontal: 20 },
  icon: { width: 16, height: 16, marginTop: 1 },
  tipText: { ...type.text, flex: 1 },
  row: { marginHorizontal: 12, borderRadius: 12, backgroundColor: '#fff' },
  foot: { gap: 14, marginTop: 32, marginHorizontal: 12 },
  warning: { ...type.note, textAlign: 'center' },
});
