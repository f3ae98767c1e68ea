import { action, observable, observableRef } from 'mobx';
import { Text, View } from 'react-native';
import { waiting } from '#/adapter/feedback';
import { type ApiResponse, asksForLogin, isLost } from '#/api/client';
import { getExchangeStatus } from '#/api/giftCard';
import { CodeField } from '#/components/CodeField';
import { CodeWarning } from '#/components/CodeWarning';
import { AddedCards } from '#/components/giftCard/AddedCards';
import { CardFace } from '#/components/giftCard/CardFace';
import { CharterTick } from '#/components/giftCard/CharterTick';
import { GiftCardReceived } from '#/components/giftCard/GiftCardReceived';
import { addPrintedCard, printedCardProblem } from '#/components/giftCard/printedCards';
import { logInAndGoOn } from '#/components/login/askLogin';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { colors } from '#/config/colors';
import type { RouteParams } from '#/config/routes';
import { PageScroll } from '#/framework/PageScroll';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { Icon } from '#/kit/Icon';
import { textStyles, type } from '#/kit/type';
import { Page } from '#/pages/Page';
import { Tappable } from '#/platform/Tappable';
import { exchangeTexts } from '#/texts/exchange';
import { narrow } from '#/utils/digits';

const nothing = { cardNo: '', password: '' };
const lockedOut = 7002011;
const addedAlready = 7002006;

/** Adds a printed card to the account by its number and password. */
export default class ExchangeGiftCardPage extends Page<
  RouteParams['/pages/gift_card/exchange_gift_card/index']
> {
  static override settings = { disableScroll: true, backgroundColor: colors.ground };

  /** Unchanged input. */
  @observableRef accessor printed = nothing;
  @observable accessor hasAgreed = false;
  /** The account is locked for a while after too many attempts. */
  @observable accessor isTooOften = false;
  /** Too many wrong attempts since the page was opened. */
  @observable accessor isLocked = false;
  /** Why the card wasn't added, and whether it may already be in the account. */
  @observableRef accessor problem: { text?: string; isMaybeHere?: boolean } = {};
  @observableRef accessor status: ApiResponse<boolean> | undefined;

  private readonly added = new AddedCards(this.user, this.goBack, this.params.from);
  private isExchanging = false;

  override componentDidMount() {
    this.setTitle(() => this.texts('vopp').vopp_card_exchange_nav_title);
    this.onCustomerChange(() => {
      this.ignores('exchange');
      this.beginAnew();
      this.setLocked(false);
      void this.checkStatus();
    });
    void this.checkStatus();
  }

  override componentWillUnmount() {
    this.added.leave();
  }

  private checkStatus = async () => {
    const isAwaited = this.awaits('status');
    const answer = await getExchangeStatus();
    if (isAwaited()) this.setStatus(answer);
  };

  @action private setStatus(answer: ApiResponse<boolean>) {
    this.status = answer;
    if (answer.code === 0) this.isTooOften = !answer.data;
  }

  @action private setLocked(isLocked: boolean) {
    this.isLocked = isLocked;
  }

  private write = action((typed: Partial<typeof nothing>) => {
    this.printed = { ...this.printed, ...typed };
    this.problem = {};
  });

  private agree = action((hasAgreed: boolean) => {
    this.hasAgreed = hasAgreed;
  });

  @action private warn(text?: string, isMaybeHere = false) {
    this.problem = { text, isMaybeHere };
  }

  private beginAnew = () => {
    this.added.hide();
    this.write(nothing);
    this.agree(false);
  };

  private get isReady() {
    const { cardNo, password } = this.printed;
    return !!cardNo && !!password && this.hasAgreed && !this.isTooOften && !this.isLocked;
  }

  private submit = () => void this.user.checkLoginPipeline({ loginCallBack: this.exchange });

  private exchange = async () => {
    // The login may have changed the customer, whose form is empty.
    if (this.isExchanging || !this.isReady) return;
    const texts = this.texts('vopp');
    const { printed } = this;
    if (narrow(printed.cardNo + printed.password).includes(' ')) {
      return this.warn(texts.vopp_card_exchange_input_error);
    }
    this.isExchanging = true;
    this.warn();
    const isAwaited = this.awaits('exchange');
    const answer = await waiting(
      this.texts('exchange_code').exchange_exchanging,
      addPrintedCard(printed),
    );
    this.isExchanging = false;
    if (answer.code === 0) {
      this.warn();
      this.added.add(answer.data, this.isInView);
    } else if (isAwaited()) this.refuse(answer.code);
  };

  private refuse(code: ApiResponse['code']) {
    if (asksForLogin(code)) return logInAndGoOn(this.user, this.exchange);
    if (Number(code) === lockedOut) this.setLocked(true);
    if (isLost(code)) return this.warn(exchangeTexts.unheard, true);
    this.warn(this.texts('vopp')[printedCardProblem(code)], Number(code) === addedAlready);
  }

  private renderFields() {
    const texts = this.texts('vopp');
    const { cardNo, password } = this.printed;
    const { text, isMaybeHere } = this.problem;
    return (
      <View style={styles.fields}>
        <Text style={textStyles.label}>{texts.vopp_card_exchange_card_no}</Text>
        <CodeField
          value={cardNo}
          placeholder={texts.vopp_card_exchange_card_no_plh}
          onChange={(typed) => this.write({ cardNo: typed })}
        />
        <Text style={[textStyles.label, styles.second]}>
          {texts.vopp_card_exchange_card_active_code}
        </Text>
        <CodeField
          value={password}
          placeholder={texts.vopp_card_exchange_card_pwd_plh}
          onChange={(typed) => this.write({ password: typed })}
        />
        <CodeWarning
          warning={text}
          maybe={isMaybeHere ? exchangeTexts.maybeGiftCard : undefined}
          onLook={this.added.openAll}
        />
        {this.isTooOften && (
          <Tappable onPress={() => void this.checkStatus()}>
            <Text style={styles.tooOften}>{texts.vopp_card_exchange_frequency_error}</Text>
          </Tappable>
        )}
      </View>
    );
  }

  render() {
    const texts = this.texts('vopp');
    const { status, isLocked } = this;
    return (
      <LoginWrapper
        resMainData={asksForLogin(status?.code) ? status : undefined}
        onReLoad={this.checkStatus}
      >
        <PageScroll contentContainerStyle={styles.content} keyboardShouldPersistTaps="handled">
          <CardFace style={styles.card}>
            <Icon
              src={require('../../../../assets/img/gift-card/printed.png')}
              style={styles.picture}
            />
          </CardFace>
          <Text style={styles.tip}>{texts.vopp_card_exchange_tip}</Text>
          {this.renderFields()}
          <CharterTick hasAgreed={this.hasAgreed} onAgree={this.agree} />
          <Button
            text={isLocked ? texts.vopp_card_exchange_btn_tip2 : texts.vopp_card_exchange_btn_tip1}
            disabled={!this.isReady}
            onPress={this.submit}
          />
        </PageScroll>
        <GiftCardReceived cards={this.added} goOn={this.beginAnew} />
      </LoginWrapper>
    );
  }
}

const styles = createStyles({
  content: { gap: 20, paddingTop: 20, paddingHorizontal: 16, paddingBottom: 32 },
  card: { width: 230, alignSelf: 'center' },
  picture: { width: '100%', height: '100%' },
  tip: { ...type.note, marginTop: -8, textAlign: 'center' },
  fields: { gap: 8 },
  second: { marginTop: 8 },
  tooOften: { ...type.text, paddingVertical: 4, paddingHorizontal: 4, color: colors.red },
});
