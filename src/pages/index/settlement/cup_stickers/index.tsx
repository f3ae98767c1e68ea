import { action, computed, observable, observableRef, reaction } from 'mobx';
import { Text, View } from 'react-native';
import { tell } from '#/adapter/feedback';
import { getSrc } from '#/adapter/imageUtil';
import { UiFeedback } from '#/adapter/uiFeedback';
import { track } from '#/api/analytics';
import { checkCupStickerText, getCupStickerList } from '#/api/checkout';
import { asksForLogin, readAs } from '#/api/client';
import type { CupStickerInput, CupStickerTemplate } from '#/api/records/cupSticker';
import { Answered } from '#/components/Answered';
import { StatusBarHeader } from '#/components/StatusBarHeader';
import { IEventName } from '#/config/analyticsEvents';
import { colors } from '#/config/colors';
import { localStorageKeys } from '#/config/names';
import type { RouteParams } from '#/config/routes';
import { PageScroll } from '#/framework/PageScroll';
import { createStyles, u } from '#/framework/units';
import { Button } from '#/kit/Button';
import { CardSwiper } from '#/kit/CardSwiper';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { Page } from '#/pages/Page';
import { PlainImage } from '#/platform/PlainImage';
import { getStorage, setStorage } from '#/platform/storageUtil';
import { Tappable } from '#/platform/Tappable';
import type { CupSticker } from '#/rules/checkout/orderForms';
import { checkoutTexts } from '#/texts/checkout';
import { cutText } from '#/utils/cutText';
import { like } from '#/utils/shape';
import { timeFormat } from '#/utils/timeUtils';
import { CupStickerEditor, fieldOf, type StickerTexts } from './_index/CupStickerEditor';

/** The stored sticker. The checkout reads it, and this page offers it again on the same day. */
interface StickerRecord extends CupSticker {
  time: number;
}

const none: StickerTexts = { to: '', from: '', content: '' };
const soundRecord = like<StickerRecord>({ value: none, templateId: 0, status: false, time: 0 });
const dayOf = (time: number) => timeFormat(time, 'MM-DD');

/** Maximum length of a text for which the server sends no limit. */
const usualLimit = 40;
const typingPause = 500;
const tapPause = 1000;

export default class CupStickersPage extends Page<
  RouteParams['/pages/index/settlement/cup_stickers/index']
> {
  static override settings = { navigationStyle: 'custom' as const, disableScroll: true };

  private readonly templates = this.answerTo(async () => {
    this.record = (await getStorage(localStorageKeys.cupSticker, soundRecord)) ?? undefined;
    return getCupStickerList().then(readAs((all) => (all.length ? all : undefined)));
  });
  @observable accessor index = 0;
  /** The customer's texts, which are shared by all templates. */
  @observableRef accessor written = none;
  private record?: StickerRecord;
  private acceptsDone = true;
  private forgetLimit?: () => void;

  override componentDidMount() {
    this.setTitle(() => this.texts('settlement').sett_cup_sticker_title);
    this.onCustomerChange(
      action(() => {
        this.written = none;
      }),
    );
    this.listen({
      remove: reaction(
        () => this.templates.data,
        (templates) => templates && this.begin(templates),
      ),
    });
    void this.templates.load();
  }

  /** The stored sticker, if it was written today. */
  private get restored() {
    const { record } = this;
    return record && dayOf(record.time) === dayOf(Date.now()) ? record : undefined;
  }

  /** Fills in the first texts, unless the customer had written some before a login. */
  @action private begin(templates: CupStickerTemplate[]) {
    if (this.written !== none) return;
    const { restored } = this;
    const place = templates.findIndex(
      ({ cupStickersId }) => cupStickersId === restored?.templateId,
    );
    this.index = Math.max(0, place);
    this.written = restored?.value ?? { ...none, content: this.greeting };
  }

  private get greeting() {
    return this.templates.data?.[0]?.infoBefore ?? '';
  }

  @action private show(index: number) {
    this.index = index;
  }

  @action private write = (box: CupStickerInput, text: string) => {
    const limit = box.limit || usualLimit;
    this.written = { ...this.written, [fieldOf(box)]: cutText(text, limit) };
    this.forgetLimit?.();
    if (text.length < limit) return;
    const tip = LangStore.template(this.texts('settlement').sett_cup_input_tip, { num: limit });
    this.forgetLimit = this.after(typingPause, () => tell(tip));
  };

  private done = () => {
    if (!this.acceptsDone) return;
    this.acceptsDone = false;
    this.after(tapPause, () => {
      this.acceptsDone = true;
    });
    if (this.written.content) this.submit();
    else tell(this.texts('settlement').sett_cup_write_tip);
    track(IEventName.CLICK_CUP_SUBMIT_BUTTON, '杯贴完成按钮的点击次数');
  };

  private submit = () =>
    void this.user.checkLoginPipeline({ loginCallBack: () => void this.save() });

  private async save() {
    const { written: value, templates, index } = this;
    const isAwaited = this.awaits('saved');
    const { code, msg } = await checkCupStickerText(value.to + value.from + value.content);
    if (!isAwaited()) return;
    if (asksForLogin(code)) return this.submit();
    const texts = this.texts('settlement');
    // 600 means that there was no response, so the texts haven't been rejected.
    if (code !== 0) return tell(code === 600 ? msg : texts.sett_cup_wrongful);
    const templateId = templates.data?.[index]?.cupStickersId ?? 0;
    const record: StickerRecord = { value, templateId, status: true, time: Date.now() };
    await setStorage(localStorageKeys.cupSticker, record);
    tell(texts.sett_cup_submit_success);
    this.goBack();
  }

  @computed private get isAsBefore() {
    const { written, restored } = this;
    const before = restored?.value ?? none;
    if (written.to !== before.to || written.from !== before.from) return false;
    return (
      ['', before.content].includes(written.content) ||
      (!this.record && written.content === this.greeting)
    );
  }

  private leave = () => {
    if (this.isAsBefore) return this.goBack();
    const texts = this.texts('settlement');
    void UiFeedback.showModal({
      content: texts.sett_cup_no_submit,
      cancelText: texts.sett_cup_modal_cancel,
      confirmText: texts.sett_cup_modal_confirm,
      confirmColor: colors.gold,
      onConfirmPress: this.done,
      onCancelPress: this.goBack,
    });
  };

  private renderTemplates = (templates: CupStickerTemplate[]) => {
    const { index, written } = this;
    const { cupBgUrl = '' } = this.params;
    const texts = this.texts('settlement');
    const ground = this.mayShow(cupBgUrl) ? cupBgUrl : '/img/index/cup_stickers_bg.png';
    return (
      <PageScroll bounces={false} keyboardShouldPersistTaps="handled" style={styles.page}>
        <PlainImage uri={getSrc(ground)} style={styles.ground} />
        <PlainImage uri={getSrc('/img/index/white_mask.png')} style={styles.mask} />
        <View style={styles.swiper}>
          <CardSwiper
            current={index}
            itemHeight={u(348)}
            onChange={({ detail }) => this.show(detail.current)}
          >
            {templates.map((template, place) => (
              <View key={template.cupStickersId} style={styles.slide}>
                <CupStickerEditor
                  template={template}
                  isCurrent={place === index}
                  texts={written}
                  onWrite={this.write}
                />
              </View>
            ))}
          </CardSwiper>
        </View>
        <View style={styles.tip}>
          <Arrow
            isShown={index > 0}
            name={checkoutTexts.cupPrevious}
            src="/img/index/cup-arrow-lf.gif"
            onPress={() => this.show(index - 1)}
          />
          <Text style={styles.tipText}>{texts.sett_cup_swiper_tip}</Text>
          <Arrow
            isShown={index < templates.length - 1}
            name={checkoutTexts.cupNext}
            src="/img/index/cup-arrow-rg.gif"
            onPress={() => this.show(index + 1)}
          />
        </View>
        <Button
          aria-disabled={!written.content}
          text={this.texts('member_code').member_code_pay_complete}
          style={styles.done}
          onPress={this.done}
        />
      </PageScroll>
    );
  };

  render() {
    return (
      <>
        <StatusBarHeader
          hasBack
          title={this.texts('settlement').sett_cup_sticker_title}
          goBackCallBack={this.leave}
        />
        <Answered answer={this.templates}>{this.renderTemplates}</Answered>
      </>
    );
  }
}

interface ArrowProps {
  isShown: boolean;
  name?: string;
  src: string;
  onPress: () => void;
}

/** Leaves its space empty if there is no other sticker in that direction. */
const Arrow = ({ isShown, name, src, onPress }: ArrowProps) =>
  isShown ? (
    <Tappable aria-label={name} hitSlop={12} onPress={onPress}>
      <Icon src={src} style={styles.arrow} />
    </Tappable>
  ) : (
    <View style={styles.arrow} />
  );

const styles = createStyles({
  page: { flex: 1, backgroundColor: '#fff' },
  ground: { position: 'absolute', top: 0, left: 0, width: 375, height: 667 },
  mask: { position: 'absolute', top: 457, left: 0, width: 375, height: 210 },
  swiper: { height: 348, marginTop: 28 },
  slide: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  tip: {
    marginTop: 18,
    paddingHorizontal: 24,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 14,
  },
  tipText: { ...type.text, flexShrink: 1, textAlign: 'center' },
  arrow: { width: 22, height: 22 },
  done: { marginTop: 28, marginBottom: 32, marginHorizontal: 50 },
});
