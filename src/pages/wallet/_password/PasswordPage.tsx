import { action, observable, observableRef, runInAction } from 'mobx';
import { Text, View } from 'react-native';
import { ErrorMonitor } from '#/adapter/errorMonitor';
import { tell, waiting } from '#/adapter/feedback';
import { type ApiResponse, asksForLogin, isLost } from '#/api/client';
import { askWallet, refusalOf, type WalletAnswer, WalletFuncode } from '#/api/wallet';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { createStyles } from '#/framework/units';
import { AlertText } from '#/kit/AlertText';
import { type } from '#/kit/type';
import { codeLength, VerifyCodeBoxes } from '#/kit/VerifyCodeBoxes';
import { Page } from '#/pages/Page';
import { digitsOf } from '#/utils/digits';
import { easyPwd } from './easyPwd';

export interface Step<Field extends string> {
  field: Field;
  title?: string;
  tip?: string;
  /** Asks for a code that was sent to the customer, not for a password. */
  isSent?: boolean;
  /** Runs after the sixth digit. The next step follows if it returns true. */
  check: (text: string) => Promise<boolean> | boolean;
}

const toastDuration = 1500;

/** Page that asks for six-digit codes, step by step. They are kept in memory only. */
export abstract class PasswordPage<Field extends string> extends Page {
  static override settings = { disableScroll: true };

  @observable accessor processKey = 0;
  @observable accessor isError = false;
  @observable accessor errMsg = '';
  @observableRef accessor typed: Partial<Record<Field, string>> = {};
  @observableRef private accessor obstacle: ApiResponse | undefined;
  private isChecking = false;
  private isSaved = false;

  /** Milliseconds before a mismatch is reported, so that the last digit can be seen. */
  protected readonly glance: number = 500;
  protected abstract readonly path: string;
  protected abstract get steps(): Step<Field>[];

  override componentDidMount() {
    this.onCustomerChange(() => {
      this.empty();
      this.goBack();
    });
  }

  /** The password may have been saved while another page was in view. */
  override componentDidShow() {
    if (this.isSaved) this.leave();
  }

  override componentWillUnmount() {
    this.empty();
  }

  @action private empty() {
    this.typed = {};
    this.processKey = 0;
    this.isError = false;
  }

  /** Called once the new password is saved. */
  protected leave() {
    this.goBack();
  }

  handleChangeInput = (field: Field) => async (text: string) => {
    const digits = digitsOf(text);
    const step = this.steps[this.processKey];
    if (this.isChecking || this.isSaved || !step || digits.length > codeLength) return;
    this.type(field, digits);
    if (digits.length < codeLength) return;
    this.isChecking = true;
    const isDone = await this.check(step, digits);
    const isLast = this.processKey === this.steps.length - 1;
    if (isDone && !isLast) this.goTo(this.processKey + 1);
    this.isChecking = false;
    this.isSaved = isDone && isLast;
  };

  private async check({ check }: Step<Field>, text: string) {
    try {
      // Each check sends the customer's id, which may follow some time after a login.
      await this.user.identify();
      return await check(text);
    } catch (error) {
      void ErrorMonitor.pointScriptError({ error, page: this.path });
      return false;
    }
  }

  @action private type(field: Field, text: string) {
    this.typed = { ...this.typed, [field]: text };
    this.isError = false;
  }

  @action private goTo(processKey: number) {
    this.processKey = processKey;
  }

  /** Stays on the step and shows the reason. */
  @action protected refuse(field: Field, why = '') {
    this.type(field, '');
    this.errMsg = why;
    this.isError = true;
    return false;
  }

  /** Returns to the first step of the new password. */
  protected startAgain(processKey: number, why?: string) {
    runInAction(() => {
      const kept = this.steps.slice(0, processKey).map(({ field }) => [field, this.typed[field]]);
      this.typed = Object.fromEntries(kept);
      this.processKey = processKey;
    });
    if (this.isInView) tell(why, toastDuration);
    return false;
  }

  protected checkNew(field: Field, password: string) {
    const { wallet_input_pwd_easy } = this.texts('wallet');
    return !easyPwd.includes(password) || this.refuse(field, wallet_input_pwd_easy);
  }

  protected async checkRepeated(first: Field, password: string) {
    if (password === this.typed[first]) return true;
    await new Promise<void>((resolve) => this.after(this.glance, resolve));
    const processKey = this.steps.findIndex(({ field }) => field === first);
    return this.startAgain(processKey, this.texts('wallet').wallet_input_unequally_pwd);
  }

  /** Sends a request to the wallet, and shows the login if the session has expired. */
  protected async ask<Answer extends WalletAnswer>(
    question: Promise<Answer>,
    title = this.texts('wallet').common_loading,
  ) {
    const answer = await waiting(title, question);
    runInAction(() => {
      this.obstacle = asksForLogin(answer.code) ? answer : undefined;
    });
    return answer;
  }

  /** Saves the new password. On failure the page returns to the step `processKey`. */
  protected async save(
    change: Promise<WalletAnswer>,
    password: string,
    processKey: number,
  ): Promise<boolean> {
    const texts = this.texts('wallet');
    const answer = await this.ask(change, texts.wallet_setting);
    if (answer.code === 0) return true;
    if (!isLost(answer.code)) return this.startAgain(processKey, refusalOf(answer));
    // The password may have been changed although the response was lost.
    const { code } = await this.ask(this.holds(password));
    return code === 0 || this.startAgain(processKey, texts.wallet_network_error);
  }

  protected holds(password: string) {
    const userId = String(this.user.userInfo.id);
    return askWallet(WalletFuncode.passwordCheck, { password, userId });
  }

  render() {
    const step = this.steps[this.processKey];
    if (!step) return null;
    const { field, title, tip, isSent } = step;
    return (
      <LoginWrapper resMainData={this.obstacle} onReLoad={() => {}}>
        <View style={styles.page}>
          <Text role="heading" style={styles.title}>
            {title}
          </Text>
          <Text style={styles.tip}>{tip}</Text>
          <VerifyCodeBoxes
            isPassword
            isSent={isSent}
            label={title}
            value={this.typed[field] ?? ''}
            handleChangeInput={this.handleChangeInput(field)}
          />
          <AlertText style={styles.error}>{this.isError ? this.errMsg : ''}</AlertText>
        </View>
      </LoginWrapper>
    );
  }
}

const styles = createStyles({
  page: { flex: 1, paddingTop: 48, paddingHorizontal: 28, backgroundColor: '#fff' },
  title: { ...type.title, textAlign: 'center' },
  tip: { ...type.text, minHeight: 21, marginTop: 8, marginBottom: 32, textAlign: 'center' },
  error: { ...type.text, minHeight: 21, marginTop: 16, textAlign: 'center', color: '#D84040' },
});
