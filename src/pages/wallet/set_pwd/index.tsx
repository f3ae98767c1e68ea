import { Navigator } from '#/adapter/navigate';
import { askWallet, WalletFuncode } from '#/api/wallet';
import { routes } from '#/config/routes';
import { PasswordPage, type Step } from '../_password/PasswordPage';

type Field = 'pwd_f' | 'pwd_s';

/** First payment password of a new wallet. */
export default class SetWalletPasswordPage extends PasswordPage<Field> {
  protected readonly path = routes.setPwd;

  protected get steps(): Step<Field>[] {
    const texts = this.texts('wallet');
    return [
      {
        field: 'pwd_f',
        title: texts.wallet_set_trans_pwd,
        tip: texts.wallet_set_trans_pwd_tip,
        check: this.handleCheckPwdF,
      },
      { field: 'pwd_s', title: texts.wallet_check_pwd_again, check: this.handleCheckPwdS },
    ];
  }

  override componentDidMount() {
    super.componentDidMount();
    this.setTitle(() => this.texts('wallet').wallet_set_trans_pwd_title);
  }

  private handleCheckPwdF = (password: string) => this.checkNew('pwd_f', password);

  private handleCheckPwdS = async (password: string) =>
    (await this.checkRepeated('pwd_f', password)) && this.setPwd(password);

  private async setPwd(password: string) {
    const userId = this.user.userInfo.id;
    const change = askWallet(WalletFuncode.setPassword, { userId, password });
    if (!(await this.save(change, password, 0))) return false;
    this.leave();
    return true;
  }

  protected override leave() {
    if (this.isInView) Navigator.redirect(routes.openAccount);
  }
}
