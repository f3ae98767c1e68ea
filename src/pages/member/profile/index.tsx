import { action, observableRef } from 'mobx';
import { Text, View } from 'react-native';
import { tell, waiting } from '#/adapter/feedback';
import { UiFeedback } from '#/adapter/uiFeedback';
import { asksForLogin, isBusy } from '#/api/client';
import type { ProfileForm } from '#/api/records/member';
import { modifyUserInfoJava } from '#/api/user';
import { askLogin, logInAndGoOn } from '#/components/login/askLogin';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { colors } from '#/config/colors';
import { PageScroll } from '#/framework/PageScroll';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { reasonOf } from '#/kit/reason';
import { type } from '#/kit/type';
import { Page } from '#/pages/Page';
import { memberTexts } from '#/texts/member';
import { oneceRunFunction } from '#/utils/asyncUtil';
import { cutText } from '#/utils/cutText';
import { like } from '#/utils/shape';
import { AvatarHeader } from './_index/AvatarHeader';
import { BirthdayRow } from './_index/BirthdayRow';
import { longestNickname, NicknameInput } from './_index/NicknameInput';
import { ProfileAccountMenu } from './_index/ProfileAccountMenu';
import { SexSelector } from './_index/SexSelector';

export default class ProfilePage extends Page {
  static override settings = { backgroundColor: colors.ground, disableScroll: true };

  @observableRef accessor changes: Partial<ProfileForm> =
    this.keeps(like<Partial<ProfileForm>>({}), () => this.changes) ?? {};

  override componentDidMount() {
    this.setTitle(() => this.texts('profile').profile_title);
    this.onCustomerChange(() => {
      this.changes = {};
    });
  }

  override componentDidShow() {
    void this.identify();
  }

  private async identify() {
    const { code } = await this.user.refreshUser();
    if (this.isInView) askLogin(this.user, code);
  }

  private get form(): ProfileForm {
    const { name, avatar_url, sex, birthday } = this.user.userInfo;
    return { nickname: name, imgUrl: avatar_url, gender: sex, birthday, ...this.changes };
  }

  @action private change(changes: Partial<ProfileForm>) {
    this.changes = { ...this.changes, ...changes };
  }

  private save = oneceRunFunction(async () => {
    const { changes, user } = this;
    if (!this.form.birthday) {
      const { setbirthday_placeholder: title = '' } = this.texts('setbirthday');
      return UiFeedback.showToast({ title });
    }
    if (!Object.keys(changes).length) return this.goBack();
    const { nickname } = changes;
    // Anything else may have been changed on another phone.
    const request = modifyUserInfoJava({
      ...changes,
      // A nickname that was over the limit can still be too long after an edit.
      ...(nickname !== undefined && { nickname: cutText(nickname, longestNickname) }),
    });
    const answer = await waiting(memberTexts.changing, request);
    const { code, data } = answer;
    if (this.isInView && asksForLogin(code)) logInAndGoOn(user, () => this.save());
    if (isBusy(code)) tell(reasonOf(answer));
    if (code !== 0) return;
    if (data) user.updateUser(data);
    else void user.refreshUser();
    this.goBack();
  });

  render() {
    const { form, changes } = this;
    const { nickname, gender, birthday } = form;
    return (
      <LoginWrapper>
        <PageScroll keyboardShouldPersistTaps="handled">
          <AvatarHeader />
          <View style={styles.group}>
            <NicknameInput
              value={nickname}
              onChangeNick={(text) => this.change({ nickname: text })}
            />
            <SexSelector value={gender} onChangeSex={(sex) => this.change({ gender: sex })} />
            <BirthdayRow
              value={birthday}
              isFixed={!!this.user.userInfo.birthday}
              onChangeBirthday={(date) => this.change({ birthday: date })}
            />
          </View>
          {changes.birthday && (
            <Text style={styles.warning}>{this.texts('common').setbirthday_comfirm_tip}</Text>
          )}
          <View style={styles.group}>
            <ProfileAccountMenu />
          </View>
          <View style={styles.foot}>
            <Button text={this.texts('common').common_save} onPress={() => void this.save()} />
          </View>
        </PageScroll>
      </LoginWrapper>
    );
  }
}

const styles = createStyles({
  group: {
    marginHorizontal: 12,
    marginBottom: 12,
    borderRadius: 12,
    overflow: 'hidden',
    backgroundColor: '#fff',
  },
  warning: {
    ...type.note,
    marginHorizontal: 28,
    marginBottom: 12,
  },
  foot: { marginTop: 16, marginHorizontal: 12, marginBottom: 32 },
});
