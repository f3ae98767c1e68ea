import { observer } from 'mobx-react-lite';
import { tell, waiting } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { UiFeedback } from '#/adapter/uiFeedback';
import { WeChatSdk } from '#/adapter/weChatSdk';
import { bindWechat, unbindAccount } from '#/api/login';
import { MenuRow } from '#/components/MenuRow';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { together } from '#/lang/phrases';
import { useLang, useStores } from '#/store/context';
import { commonTexts } from '#/texts/common';
import { memberTexts } from '#/texts/member';

interface Question {
  title?: string;
  content?: string;
  confirmText?: string;
}

export const ProfileAccountMenu = observer(() => {
  const { user } = useStores();
  const texts = useLang('profile');
  const { phone, email, uid } = user.userInfo;

  const ask = (question: Question, onConfirmPress: () => void) =>
    void UiFeedback.showModal({
      ...question,
      cancelText: texts.common_cancel,
      cancelColor: colors.red,
      onConfirmPress,
    });

  const enter = (type: 'phone' | 'email', known: string) =>
    Navigator.to(url(routes.loginPhone, { type, mode: known ? 'change' : 'bind' }));

  const askPhone = () =>
    ask(
      {
        title: texts.profile_modal_phone_title,
        content: together(texts.profile_modal_phone_subtitle, phone),
        confirmText: phone ? texts.change : texts.common_confirm,
      },
      () => enter('phone', phone),
    );

  const askEmail = () =>
    ask(
      email
        ? {
            title: texts.profile_modal_email_title,
            content: together(texts.profile_modal_email_subtitle, email),
            confirmText: texts.change,
          }
        : {
            title: texts.profile_modal_bind_email_title,
            content: texts.profile_modal_bind_email,
            confirmText: texts.common_confirm,
          },
      () => enter('email', email),
    );

  const keepWeChat = (isBound: boolean, title = '') => {
    user.updateUser({ uid: isBound ? 1 : 0 });
    void UiFeedback.showToast({ title });
  };

  const bindWeChat = async () => {
    if (!(await WeChatSdk.isWXAppInstalled())) return tell(commonTexts.noWechat);
    const { errCode, code: authCode } = await WeChatSdk.sendAuthRequest();
    if (errCode !== 0 || !authCode) return;
    const { code } = await waiting(texts.common_loading, bindWechat(authCode));
    if (code === 0) keepWeChat(true, memberTexts.bindSuccess);
  };

  const unbindWeChat = async () => {
    void UiFeedback.showLoading({ title: texts.untie });
    const { code } = await unbindAccount('wechat');
    UiFeedback.hideLoading();
    if (code === 0) keepWeChat(false, texts.success);
  };

  const askWeChat = () =>
    ask(
      {
        title: texts.profile_modal_wechat_title,
        content: texts.profile_modal_wechat_subtitle,
        confirmText: texts.unbind,
      },
      () => void unbindWeChat(),
    );

  return (
    <>
      <MenuRow
        content={texts.profile_phone}
        tipContent={phone || texts.unbound}
        hasBottom={false}
        onClick={askPhone}
      />
      <MenuRow
        content={texts.email}
        tipContent={email || texts.unbound}
        hasBottom={false}
        onClick={askEmail}
      />
      <MenuRow
        content={texts.wechat}
        tipContent={uid ? texts.bind : texts.unbound}
        hasBottom={false}
        onClick={uid ? askWeChat : () => void bindWeChat()}
      />
    </>
  );
});
