import { action, computed, observable, observableRef, runInAction } from 'mobx';
import { ScrollView, Text, View } from 'react-native';
import { getSrc } from '#/adapter/imageUtil';
import { UiFeedback } from '#/adapter/uiFeedback';
import { track } from '#/api/analytics';
import { type ApiResponse, asksForLogin, isBusy, isOurs } from '#/api/client';
import { checkCupStickerText, getCupStickerList } from '#/api/order';
import type { CupStickerInput, CupStickerTemplate } from '#/api/records/cupSticker';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { StatusBarHeader } from '#/components/StatusBarHeader';
import { IEventName } from '#/config/analyticsEvents';
import { colors } from '#/config/colors';
import { localStorageKeys } from '#/config/names';
import type { RouteParams } from '#/config/routes';
import { createStyles, u } from '#/framework/units';
import { AskAgain } from '#/kit/AskAgain';
import { CardSwiper } from '#/kit/CardSwiper';
import { Icon } from '#/kit/Icon';
import { MaintainPage } from '#/kit/MaintainPage';
import { LangStore } from '#/lang/langStore';
import { Page } from '#/pages/Page';
import { PlainImage } from '#/platform/PlainImage';
import { getStorage, setStorage } from '#/platform/storageUtil';
import { Tappable } from '#/platform/Tappable';
import type { CupSticker } from '#/rules/checkout/orderForms';
import { like } from '#/utils/shape';
import { timeFormat } from '#/utils/timeUtils';
import { CupStickerEditor, fieldOf, type StickerTexts } from './_index/CupStickerEditor';

/** What the phone keeps for the checkout, and for the next time on the same day. */
interface StickerRecord extends CupSticker {
  /** When it was written. */
  time: number;
}

const none: StickerTexts = { to: '', from: '', content: '' };
const soundRecord = like<StickerRecord>({ value: none, templateId: 0, status: false, time: 0 });
const dayOf = (time: number) => timeFormat(time, 'MM-DD');

/** Of a field that names none. */
const usualLimit = 40;
const patience = 8000;
const typingPause = 500;
const tapPause = 1000;

/** The customer's own words on the cups of the order. */
export default class CupStickersPage extends Page<
  RouteParams['/pages/index/settlement/cup_stickers/index']
> {
  static override settings = { navigationStyle: 'custom' as const, disableScroll: true };

  @observableRef accessor templates: CupStickerTemplate[] = [];
  /** The template that the customer has before them. */
  @observable accessor index = 0;
  /** Follows the customer from one template to the next. */
  @observableRef accessor written = none;
  /** The answer that brought no templates. */
  @observableRef private accessor obstacle: ApiResponse | undefined;
  private restored?: StickerRecord;
  private hasRecord = false;
  private acceptsDone = true;
  private forgetLimit?: () => void;

  override componentDidMount() {
    this.setTitle(() => this.texts('settlement').sett_cup_sticker_title);
    void this.load();
  }

  private load = async () => {
    const isAwaited = this.awaits('templates');
    const { common_loading, common_fail } = this.texts('common');
    void UiFeedback.showLoading({ title: common_loading });
    // Who waits in vain can leave, or ask again.
    const giveWay = this.after(patience, () => this.isInView && UiFeedback.hideLoading());
    const answer = await getCupStickerList();
    const record = await getStorage(localStorageKeys.cupSticker, soundRecord);
    if (!isAwaited()) return;
    giveWay();
    UiFeedback.hideLoading();
    const { code, msg, data } = answer;
    if (code === 0 && data?.length) return this.begin(data, record ?? undefined);
    runInAction(() => {
      this.obstacle = answer;
    });
    if (!asksForLogin(code)) this.tell(code === 0 ? common_fail : msg || common_fail);
  };

  /** What was written today is offered again. */
  @action private begin(templates: CupStickerTemplate[], record?: StickerRecord) {
    const restored = record && dayOf(record.time) === dayOf(Date.now()) ? record : undefined;
    const place = templates.findIndex(
      ({ cupStickersId }) => cupStickersId === restored?.templateId,
    );
    this.obstacle = undefined;
    this.hasRecord = !!record;
    this.restored = restored;
    this.templates = templates;
    this.index = Math.max(0, place);
    this.written = restored?.value ?? { ...none, content: this.greeting };
  }

  private get greeting() {
    return this.templates[0]?.infoBefore ?? '';
  }

  private tell(title = '') {
    void UiFeedback.showToast({ title });
  }

  @action private show(index: number) {
    this.index = index;
  }

  @action private write = (box: CupStickerInput, text: string) => {
    const limit = box.limit || usualLimit;
    // Half an emoji can't be printed.
    const fitting = text.slice(0, limit).replace(/[\uD800-\uDBFF]$/, '');
    this.written = { ...this.written, [fieldOf(box)]: fitting };
    this.forgetLimit?.();
    if (text.length < limit) return;
    const tip = LangStore.template(this.texts('settlement').sett_cup_input_tip, { num: limit });
    this.forgetLimit = this.after(typingPause, () => this.tell(tip));
  };

  private done = () => {
    if (!this.acceptsDone) return;
    this.acceptsDone = false;
    this.after(tapPause, () => {
      this.acceptsDone = true;
    });
    if (this.written.content) this.submit();
    else this.tell(this.texts('settlement').sett_cup_write_tip);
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
    // Without an answer nobody found fault with the texts.
    if (code !== 0) return this.tell(code === 600 ? msg : texts.sett_cup_wrongful);
    const templateId = templates[index]?.cupStickersId ?? 0;
    const record: StickerRecord = { value, templateId, status: true, time: Date.now() };
    await setStorage(localStorageKeys.cupSticker, record);
    this.tell(texts.sett_cup_submit_success);
    this.goBack();
  }

  /** Nothing would be lost. */
  @computed private get isAsBefore() {
    const { written, restored } = this;
    const before = restored?.value ?? none;
    if (written.to !== before.to || written.from !== before.from) return false;
    return (
      ['', before.content].includes(written.content) ||
      (!this.hasRecord && written.content === this.greeting)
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

  private cards() {
    const { templates, index, written } = this;
    if (!templates.length) {
      return (
        <View style={[styles.slide, styles.swiper]}>
          <View aria-busy={!this.obstacle} style={styles.placeholder}>
            {[120, 200, 160, 90].map((width) => (
              <View key={width} style={[styles.bar, { width: u(width) }]} />
            ))}
            <AskAgain hasFailed={!!this.obstacle} retry={() => void this.load()} />
          </View>
        </View>
      );
    }
    return (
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
    );
  }

  render() {
    const { cupBgUrl = '' } = this.params;
    const { templates, index, written, obstacle } = this;
    const reload = () => void this.load();
    const texts = this.texts('settlement');
    const ground = isOurs(cupBgUrl) ? cupBgUrl : '/img/index/cup_stickers_bg.png';
    return (
      <LoginWrapper resMainData={isBusy(obstacle?.code) ? undefined : obstacle} onReLoad={reload}>
        <StatusBarHeader title={texts.sett_cup_sticker_title} hasBack goBackCallBack={this.leave} />
        <View style={styles.body}>
          <ScrollView
            bounces={false}
            automaticallyAdjustKeyboardInsets
            keyboardShouldPersistTaps="handled"
            style={styles.page}
          >
            <PlainImage uri={getSrc(ground)} style={styles.ground} />
            <PlainImage uri={getSrc('/img/index/white_mask.png')} style={styles.mask} />
            {this.cards()}
            <View style={styles.tip}>
              <Arrow
                isShown={index > 0}
                name={texts.sett_cup_previous}
                src="/img/index/cup-arrow-lf.gif"
                onPress={() => this.show(index - 1)}
              />
              <Text style={styles.tipText}>{texts.sett_cup_swiper_tip}</Text>
              <Arrow
                isShown={index < templates.length - 1}
                name={texts.sett_cup_next}
                src="/img/index/cup-arrow-rg.gif"
                onPress={() => this.show(index + 1)}
              />
            </View>
            <Tappable style={[styles.done, !written.content && styles.pale]} onPress={this.done}>
              <Text style={styles.doneText}>
                {this.texts('member_code').member_code_pay_complete}
              </Text>
            </Tappable>
          </ScrollView>
          <MaintainPage result={obstacle} reFetchData={reload} />
        </View>
      </LoginWrapper>
    );
  }
}

interface ArrowProps {
  isShown: boolean;
  name?: string;
  src: string;
  onPress: () => void;
}

/** Keeps its place where there is no other sticker. */
const Arrow = ({ isShown, name, src, onPress }: ArrowProps) =>
  isShown ? (
    <Tappable aria-label={name} hitSlop={12} onPress={onPress}>
      <Icon src={src} style={styles.arrow} />
    </Tappable>
  ) : (
    <View style={styles.arrow} />
  );

const styles = createStyles({
  body: { flex: 1 },
  page: { flex: 1, backgroundColor: '#fff' },
  ground: { position: 'absolute', top: 0, left: 0, width: 375, height: 667 },
  mask: { position: 'absolute', top: 457, left: 0, width: 375, height: 210 },
  swiper: { height: 348, marginTop: 28 },
  slide: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  placeholder: {
    width: 275,
    height: 328,
    padding: 36,
    borderRadius: 20,
    justifyContent: 'center',
    gap: 20,
    backgroundColor: '#fff',
  },
  bar: { height: 16, borderRadius: 8, backgroundColor: '#efefef' },
  tip: {
    marginTop: 18,
    paddingHorizontal: 24,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 14,
  },
  tipText: { flexShrink: 1, fontSize: 13, color: colors.text, textAlign: 'center' },
  arrow: { width: 22, height: 22 },
  done: {
    height: 48,
    marginTop: 28,
    marginBottom: 32,
    marginHorizontal: 50,
    borderRadius: 24,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.gold,
  },
  pale: { backgroundColor: '#EBD3B7' },
  doneText: { fontSize: 16, fontWeight: '600', color: '#fff' },
});
