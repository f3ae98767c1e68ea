import { action, observable } from 'mobx';
import { View } from 'react-native';
import { tell } from '#/adapter/feedback';
import { UiFeedback } from '#/adapter/uiFeedback';
import { asksForLogin, isBusy } from '#/api/client';
import { updateUserInfo } from '#/api/member';
import { logInAndGoOn } from '#/components/login/askLogin';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { colors } from '#/config/colors';
import type { RouteParams } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { Icon } from '#/kit/Icon';
import { InputBox } from '#/kit/InputBox';
import { reasonOf } from '#/kit/reason';
import { LangStore } from '#/lang/langStore';
import { Page } from '#/pages/Page';
import { Tappable } from '#/platform/Tappable';
import { memberTexts } from '#/texts/member';
import { oneceRunFunction } from '#/utils/asyncUtil';

/** Edits a single field of the profile. Links can open this page. */
export default class ModifyFormPage extends Page<
  RouteParams['/pages/member/profile/app/modify_form']
> {
  static override settings = { backgroundColor: colors.ground };

  @observable accessor text = '';

  override componentDidMount() {
    this.setTitle(() => this.field);
  }

  private get field() {
    const { modifyType } = this.params;
    const { profile_nick = '', email = '' } = this.texts('profile');
    if (modifyType === 'nick') return profile_nick;
    return modifyType === 'email' ? email : '';
  }

  @action private write(text: string) {
    this.text = text;
  }

  private save = oneceRunFunction(async () => {
    const { user, text: nickname } = this;
    void UiFeedback.showLoading({ title: memberTexts.changing });
    const answer = await updateUserInfo({ nickname });
    const { code, data } = answer;
    UiFeedback.hideLoading();
    if (isBusy(code)) tell(reasonOf(answer));
    if (this.isInView && asksForLogin(code)) logInAndGoOn(user, () => this.save());
    if (code !== 0) return;
    if (data) user.updateUser(data);
    void UiFeedback.showToast({ title: memberTexts.changed });
    this.goBack();
  });

  render() {
    const texts = this.texts('profile');
    const placeholder = LangStore.template(memberTexts.fillIn, { field: this.field.toLowerCase() });
    return (
      <LoginWrapper>
        <View style={styles.page}>
          <InputBox
            value={this.text}
            placeholder={placeholder}
            onChangeText={(text) => this.write(text)}
          >
            {!!this.text && (
              <Tappable
                aria-label={texts.common_delete}
                hitSlop={12}
                onPress={() => this.write('')}
              >
                <Icon src="/img/my/icon_delete.png" style={styles.clear} />
              </Tappable>
            )}
          </InputBox>
          <Button text={texts.common_save} disabled={!this.text} onPress={() => void this.save()} />
        </View>
      </LoginWrapper>
    );
  }
}

const styles = createStyles({
  page: { gap: 32, paddingVertical: 16, paddingHorizontal: 12 },
  clear: { width: 18, height: 18 },
});
