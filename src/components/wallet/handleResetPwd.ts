import { askModal, tell, waiting } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { UiFeedback } from '#/adapter/uiFeedback';
import { asksForLogin } from '#/api/client';
import { refusalOf, request, WalletFuncode } from '#/api/wallet';
import { logInAndGoOn } from '#/components/login/askLogin';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { currentFrame } from '#/framework/frame';
import { LangStore } from '#/lang/langStore';
import { together } from '#/lang/phrases';
import { stores } from '#/store/registry';

const toldFor = 2000;

const masked = (phone: string) => `${phone.slice(0, 3)}XXXX${phone.slice(7)}`;

/** Texts a code to the customer's phone, with which they can set a new payment password. */
export async function handleResetPwd() {
  const texts = LangStore.getLang('', 'wallet');
  const page = currentFrame();
  const customer = await waiting(texts.common_loading, stores.user.identify());
  if (currentFrame() !== page) return;
  const phone = masked(customer.phone);
  const isWanted = await askModal({
    title: texts.wallet_reset_trans_pwd,
    content: together(texts.wallet_send_code_to_bind_phone, phone),
    confirmColor: colors.gold,
  });
  if (isWanted) await sendCode();
}

async function sendCode() {
  const texts = LangStore.getLang('', 'wallet');
  const { user } = stores;
  const frame = currentFrame();
  const { id: userId, phone: phoneNo } = await user.identify();
  const { contentData: answer } = await waiting(
    texts.common_loading,
    request({ funcode: WalletFuncode.sendCode, contentData: { userId, phoneNo } }),
  );
  if (currentFrame() !== frame) return;
  if (asksForLogin(answer.code)) return logInAndGoOn(user, () => void sendCode());
  if (answer.code !== 0) return tell(refusalOf(answer), 2500);
  void UiFeedback.showToast({
    title: texts.wallet_send_code_succ ?? '',
    icon: 'success',
    duration: toldFor,
    mask: true,
  });
  setTimeout(() => {
    if (currentFrame() === frame) Navigator.to(routes.resetWalletPwd);
  }, toldFor);
}
