import { action, computed, observable, observableRef } from 'mobx';
import { Text, View } from 'react-native';
import { tell, waiting } from '#/adapter/feedback';
import { LogReporter } from '#/adapter/logReporter';
import { Navigator } from '#/adapter/navigate';
import { type ApiResponse, asksForLogin, isLost } from '#/api/client';
import { exchangeCode, exchangeCouponCode, getExchangeStatus } from '#/api/exchangeCode';
import type {
  ExchangeResultRecord,
  MemberCardStatus,
  Recognition,
} from '#/api/records/exchangeCode';
import { judgeSetBirthdayJava } from '#/api/user';
import { CodeField } from '#/components/CodeField';
import { CodeWarning } from '#/components/CodeWarning';
import { AddedCards } from '#/components/giftCard/AddedCards';
import { CharterTick } from '#/components/giftCard/CharterTick';
import { GiftCardReceived } from '#/components/giftCard/GiftCardReceived';
import { addPrintedCard, printedCardProblem } from '#/components/giftCard/printedCards';
import { logInAndGoOn } from '#/components/login/askLogin';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { localStorageKeys } from '#/config/names';
import { type RouteParams, routes } from '#/config/routes';
import { url } from '#/framework/address';
import { PageScroll } from '#/framework/PageScroll';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { Icon } from '#/kit/Icon';
import { TextLink } from '#/kit/TextLink';
import { type } from '#/kit/type';
import { Page } from '#/pages/Page';
import { setStorage } from '#/platform/storageUtil';
import { exchangeTexts } from '#/texts/exchange';
import { narrow } from '#/utils/digits';
import { ExchangeAgreement } from './_area/ExchangeAgreement';
import {
  type ExchangeCodeType,
  exchangeKind,
  exchangeKinds,
  isMembershipCode,
} from './_area/kinds';
import { PhotoButton } from './_area/PhotoButton';
import { codeProblem, isMistyped, isUnexplained, isUsed, photoProblem } from './_area/refusals';

const place = 'pages/member/exchange_code/exchange_area';

/** Exchanges the code of a membership card, a coupon or a gift card, typed or photographed. */
export default class ExchangeAreaPage extends Page<
  RouteParams['/pages/member/exchange_code/exchange_area/index']
> {
  static override settings = { disableScroll: true, backgroundColor: '#F5F6F7' };

  readonly kind = exchangeKind(this.params.type);

  @observable accessor code = '';
  @observable accessor password = '';
  @observable accessor hasAgreed = false;
  /** Stays below the fields until the next attempt. */
  @observable accessor warning = '';
  /** What the customer may already have received for the code. */
  @observable accessor maybeHas: ExchangeCodeType | undefined;
  @observable accessor isClosed = false;
  @observableRef accessor status: ApiResponse<MemberCardStatus> | undefined;

  private readonly added = new AddedCards(this.user, this.goBack, this.params.from);
  private isExchanging = false;

  override componentDidMount() {
    this.setTitle(() => this.texts('exchange_code')[exchangeKinds[this.kind].title]);
    this.onCustomerChange(() => {
      this.forget();
      void this.checkStatus();
    });
    void this.checkStatus();
  }

  override componentWillUnmount() {
    this.added.leave();
  }

  private forget() {
    this.ignores('exchange', 'photo');
    this.empty();
    this.agree(false);
    this.warn();
    this.added.hide();
  }

  private checkStatus = async () => {
    if (this.kind === 'coupon') return;
    const isAwaited = this.awaits('status');
    const answer = await getExchangeStatus();
    if (isAwaited()) this.setStatus(answer);
  };

  @action private setStatus(answer: ApiResponse<MemberCardStatus>) {
    const { code, data } = answer;
    const texts = this.texts('exchange_code');
    const isKnown = code === 0 && !!data;
    this.status = answer;
    if (asksForLogin(code)) return;
    if (!isKnown) tell(texts.exchange_check_status_error);
    this.isClosed = !isKnown || (this.kind === 'member' && !data.status);
    if (isKnown && data.lock && this.kind === 'member') this.warn(texts.exchange_many_times_warn);
  }

  private write = action((code: string) => {
    this.code = code;
  });

  private writePassword = action((password: string) => {
    this.password = password;
  });

  private agree = action((hasAgreed: boolean) => {
    this.hasAgreed = hasAgreed;
  });

  @action private warn(warning = '', maybeHas?: ExchangeCodeType) {
    this.warning = warning;
    this.maybeHas = maybeHas;
  }

  @action private empty() {
    this.code = '';
    this.password = '';
  }

  @computed private get isReady() {
    const { kind, code, password, hasAgreed } = this;
    if (!code.trim() || (kind !== 'coupon' && !hasAgreed)) return false;
    return kind !== 'giftCard' || !!password;
  }

  private submit = () => void this.user.checkLoginPipeline({ loginCallBack: this.exchange });

  private exchange = async () => {
    // The login may have changed the customer, whose form is empty.
    if (this.isExchanging || !this.isReady) return;
    const isCard = this.kind === 'giftCard';
    if (isCard && narrow(this.code + this.password).includes(' ')) {
      return tell(this.texts('vopp').vopp_card_exchange_input_error);
    }
    this.isExchanging = true;
    const isAwaited = this.awaits('exchange');
    try {
      const answer = await waiting(
        this.texts('exchange_code').exchange_exchanging,
        isCard ? this.exchangeCard() : this.exchangeCode(),
      );
      if (answer.code !== 0 && isAwaited()) this.refuse(answer);
    } catch (error) {
      void LogReporter.script(error, place);
    } finally {
      this.isExchanging = false;
    }
  };

  private async exchangeCode(): Promise<ApiResponse> {
    const { kind } = this;
    const text = narrow(this.code).trim();
    const call = kind === 'coupon' ? exchangeCouponCode : exchangeCode;
    const answer = await call(text);
    if (answer.code !== 0) return answer;
    this.empty();
    this.warn();
    if (isMembershipCode(text)) await this.welcome(answer.data ?? null);
    else this.finish(url(routes.exchangeResult, { codeType: 2 }));
    return answer;
  }

  private async welcome(result: ExchangeResultRecord | null) {
    void this.user.refreshUser();
    await setStorage(localStorageKeys.exchangeResult, result);
    const { code, data } = await judgeSetBirthdayJava();
    // Some benefits depend on the birthday. If the check fails, the membership is shown anyway.
    const hasNone = code === 0 && !data?.birthday;
    const next = hasNone
      ? url(routes.setBrithday, { codeType: 2 })
      : url(routes.exchangeResult, { codeType: 1 });
    this.finish(next, Navigator.redirect);
  }

  private finish(address: string, open: (address: string) => void = Navigator.to) {
    if (this.isInView) open(address);
    else tell(this.texts('exchange_code').exchange_success);
  }

  private async exchangeCard(): Promise<ApiResponse> {
    const { code: cardNo, password } = this;
    const answer = await addPrintedCard({ cardNo, password });
    if (answer.code !== 0) return answer;
    this.warn();
    this.added.add(answer.data, this.isInView);
    return answer;
  }

  /** What the code would bring, for the link to what the customer may already have. */
  private get goal(): ExchangeCodeType {
    if (this.kind === 'giftCard') return this.kind;
    return isMembershipCode(this.code) ? 'member' : 'coupon';
  }

  private refuse({ code, msg }: ApiResponse) {
    if (asksForLogin(code)) return logInAndGoOn(this.user, this.exchange);
    const texts = this.texts('exchange_code');
    const isUnheard = isLost(code);
    const maybeHas = isUnheard || isUsed(code) ? this.goal : undefined;
    if (this.kind === 'giftCard') {
      const problem = this.texts('vopp')[printedCardProblem(code)];
      tell(isUnheard ? exchangeTexts.unheard : problem, 2500);
      return this.warn(maybeHas && (isUnheard ? exchangeTexts.unheard : problem), maybeHas);
    }
    tell(msg);
    const problem = (isUnexplained(code) && msg) || texts[codeProblem(code)];
    this.warn(isUnheard ? exchangeTexts.unheard : problem, maybeHas);
    if (isMistyped(code)) this.empty();
  }

  private look = () => {
    if (this.maybeHas === 'member') Navigator.tab(routes.my);
    else if (this.maybeHas === 'coupon') Navigator.redirect(routes.coupon);
    else this.added.openAll();
  };

  private takeNextCard = () => {
    this.added.hide();
    this.empty();
    this.agree(false);
  };

  /** The result of a photo is ignored if the customer has edited the code or left the page. */
  private awaitPhoto = () => {
    const isAwaited = this.awaits('photo');
    const before = this.code;
    return (read: Recognition | undefined) => {
      if (isAwaited() && this.code === before) this.take(read);
    };
  };

  private take(read?: Recognition) {
    const texts = this.texts('exchange_code');
    const problem = photoProblem(read?.code);
    if (problem) return this.warn(texts[problem]);
    if (read?.code !== 0) return tell(texts.exchange_scan_error_5);
    const { cardNo: text } = read.result;
    const isScrap = this.kind !== 'giftCard' && /^[a-z\d]$/i.test(text);
    this.write(isScrap ? '' : text);
    if (isScrap) this.warn(texts.exchange_scan_error_1);
  }

  private renderTip() {
    const texts = this.texts('exchange_code');
    return (
      <View style={styles.tip}>
        <Icon src="/img/my/exchange_code/warn.png" style={styles.icon} />
        <Text style={styles.tipText}>{texts.exchange_star_tip_text_2}</Text>
      </View>
    );
  }

  private renderHead() {
    const { picture } = exchangeKinds[this.kind];
    return (
      <>
        {this.kind !== 'giftCard' && (
          <TextLink
            icon="/img/my/exchange_code/icon_rules.png"
            text={this.texts('exchange_code').exchange_redirect_exchange_rule}
            href={routes.protocolRuleExchange}
            style={styles.rules}
          />
        )}
        <Icon
          src={`/img/my/exchange_code/${picture}.png`}
          style={this.kind === 'coupon' ? styles.coupon : styles.card}
        />
      </>
    );
  }

  private renderFields() {
    const texts = this.texts('exchange_code');
    return (
      <View style={styles.fields}>
        <CodeField
          value={this.code}
          placeholder={texts[exchangeKinds[this.kind].placeholder]}
          onChange={this.write}
        >
          <PhotoButton onPhoto={this.awaitPhoto} />
        </CodeField>
        {this.kind === 'giftCard' && (
          <CodeField
            value={this.password}
            placeholder={texts.exchange_placeholder_giftCard_card_pwd}
            onChange={this.writePassword}
          />
        )}
        {this.renderWarning()}
      </View>
    );
  }

  private renderWarning() {
    const { warning, maybeHas } = this;
    const maybe = maybeHas && exchangeTexts[exchangeKinds[maybeHas].maybe];
    return <CodeWarning warning={warning} maybe={maybe} onLook={this.look} />;
  }

  private renderAgreement() {
    if (this.kind === 'coupon') return null;
    const Agreement = this.kind === 'member' ? ExchangeAgreement : CharterTick;
    return <Agreement hasAgreed={this.hasAgreed} onAgree={this.agree} />;
  }

  render() {
    const { status } = this;
    return (
      <LoginWrapper
        resMainData={asksForLogin(status?.code) ? status : undefined}
        onReLoad={this.checkStatus}
      >
        {this.isClosed && this.renderTip()}
        <PageScroll contentContainerStyle={styles.content} keyboardShouldPersistTaps="handled">
          {this.renderHead()}
          {this.renderFields()}
          {this.renderAgreement()}
          <Button
            text={this.texts('exchange_code').exchange}
            disabled={!this.isReady}
            onPress={this.submit}
          />
        </PageScroll>
        <GiftCardReceived cards={this.added} goOn={this.takeNextCard} />
      </LoginWrapper>
    );
  }
}

const styles = createStyles({
  tip: {
    flexDirection: 'row',
    gap: 6,
    paddingVertical: 10,
    paddingHorizontal: 16,
    backgroundColor: '#FDF1EE',
  },
  tipText: { ...type.text, flex: 1 },
  icon: { width: 16, height: 16 },
  content: { gap: 20, paddingTop: 16, paddingHorizontal: 16, paddingBottom: 32 },
  rules: { alignSelf: 'flex-end', marginVertical: -8 },
  coupon: { width: 251, height: 125, alignSelf: 'center' },
  card: { width: 271, height: 160, alignSelf: 'center' },
  fields: { gap: 12 },
});
