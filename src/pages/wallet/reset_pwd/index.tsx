import { UiFeedback } from '#/adapter/uiFeedback';
import { askWallet, refusalOf, WalletFuncode } from '#/api/wallet';
import { routes } from '#/config/routes';
import { PasswordPage, type Step } from '../_password/PasswordPage';

type Field = 'smsCode' | 'newPwd_f' | 'newPwd_s';

const toastDuration = 1500;

/** Resets the payment password with a text message code that was sent before the page opened. */
export default class ResetWalletPasswordPage extends PasswordPage<Field> {
  protected readonly path = routes.resetWalletPwd;
  /** Proof from the server that the code was correct. */
  private ticket = '';

  protected get steps(): Step<Field>[] {
    const texts = this.texts('wallet');
    return [
      {
        field: 'smsCode',
        title: texts.wallet_input_phone_code,
        tip: texts.wallet_input_phone_code_tip,
        isSent: true,
        check: this.handleCheckSmsCode,
      },
      {
        field: 'newPwd_f',
        title: texts.wallet_set_trans_pwd,
        tip: texts.wallet_set_trans_pwd_tip,
        check: this.handleCheckNewPwdF,
      },
      { field: 'newPwd_s', title: texts.wallet_check_pwd_again, check: this.handleCheckNewPwdS },
    ];
  }

  override componentDidMount() {
    super.componentDidMount();
    this.setTitle(() => this.texts('wallet').wallet_reset_trans_pwd);
  }

  private handleCheckSmsCode = async (smsCode: string) => {
    const userId = this.user.userInfo.id;
    const answer = await this.ask(askWallet(WalletFuncode.checkCode, { userId, smsCode }));
    if (answer.code !== 0 || !answer.data) return this.refuse('smsCode', refusalOf(answer));
    this.ticket = answer.data.ticket;
    return true;
  };

  private handleCheckNewPwdF = (password: string) => this.checkNew('newPwd_f', password);

  private handleCheckNewPwdS = async (password: string) => {
    if (!(await this.checkRepeated('newPwd_f', password))) return false;
    const userId = this.user.userInfo.id;
    const { ticket } = this;
    const change = askWallet(WalletFuncode.passwordReset, { userId, password, ticket });
    if (!(await this.save(change, password, 1))) return false;
    void UiFeedback.showToast({
      title: this.texts('wallet').wallet_reset_success ?? '',
      duration: toastDuration,
      mask: true,
    });
    this.after(toastDuration, this.goBack);
    return true;
  };
}
