import { UiFeedback } from '#/adapter/uiFeedback';
import { askWallet, refusalOf, WalletFuncode } from '#/api/wallet';
import { routes } from '#/config/routes';
import { PasswordPage, type Step } from '../_password/PasswordPage';

type Field = 'oldPwd' | 'newPwd_f' | 'newPwd_s';

const toastDuration = 2000;

/** Changes the payment password of customers who know the current one. */
export default class ModifyWalletPasswordPage extends PasswordPage<Field> {
  protected readonly path = routes.modifyPwd;
  protected override readonly glance = 0;

  protected get steps(): Step<Field>[] {
    const texts = this.texts('wallet');
    return [
      { field: 'oldPwd', title: texts.wallet_input_current_pwd, check: this.handleCheckOldPwd },
      { field: 'newPwd_f', title: texts.wallet_input_new_pwd, check: this.handleCheckNewPwdF },
      { field: 'newPwd_s', title: texts.wallet_input_again_pwd, check: this.handleCheckNewPwdS },
    ];
  }

  override componentDidMount() {
    super.componentDidMount();
    this.setTitle(() => this.texts('wallet').wallet_change_trans_pwd);
  }

  private handleCheckOldPwd = async (password: string) => {
    const answer = await this.ask(this.holds(password));
    return answer.code === 0 || this.refuse('oldPwd', refusalOf(answer));
  };

  private handleCheckNewPwdF = (password: string) => {
    const { wallet_input_pwd_equally } = this.texts('wallet');
    if (password === this.typed.oldPwd) return this.refuse('newPwd_f', wallet_input_pwd_equally);
    return this.checkNew('newPwd_f', password);
  };

  private handleCheckNewPwdS = async (newPassword: string) => {
    if (!(await this.checkRepeated('newPwd_f', newPassword))) return false;
    const { oldPwd: password = '' } = this.typed;
    const userId = String(this.user.userInfo.id);
    const change = askWallet(WalletFuncode.updatePassword, { userId, password, newPassword });
    if (!(await this.save(change, newPassword, 1))) return false;
    void UiFeedback.showToast({
      title: this.texts('wallet').wallet_set_pwd_succ ?? '',
      icon: 'success',
      duration: toastDuration,
      mask: true,
    });
    this.after(toastDuration, this.goBack);
    return true;
  };
}
