import { action, computed, observable, runInAction } from 'mobx';
import { Text, View } from 'react-native';
import { RoutePassParams } from '#/adapter/routePassParams';
import { UiFeedback } from '#/adapter/uiFeedback';
import { getOrderRemarks, orderMsgSecCheck, submitOrderRemarks } from '#/api/checkout';
import { asksForLogin, isBusy } from '#/api/client';
import type { OrderRemark } from '#/api/records/checkout';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { StatusBarHeader } from '#/components/StatusBarHeader';
import { colors } from '#/config/colors';
import { eventNames } from '#/config/names';
import type { RouteParams } from '#/config/routes';
import { emit } from '#/framework/pageResults';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { Foot } from '#/kit/Foot';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { Page } from '#/pages/Page';
import { Tappable } from '#/platform/Tappable';
import { TextField } from '#/platform/TextField';
import { modeType } from '#/rules/checkout/records';
import { commonTexts } from '#/texts/common';
import { RemarkTagPanel } from './_index/RemarkTagPanel';

const maxLength = 50;

/** Milliseconds that the customer reads the confirmation before the page closes. */
const confirmationShown = 1000;

export default class OrderRemarkPage extends Page<
  RouteParams['/pages/index/settlement/remark/index']
> {
  static override settings = { navigationStyle: 'custom' as const, disableScroll: true };

  @observable accessor text = this.params.remark ?? '';
  @observable private accessor isSaved = false;
  private readonly history = this.answerTo(getOrderRemarks);
  @observable private accessor isSubmitting = false;

  override componentDidMount() {
    this.setTitle(() => this.texts('remark').remark_page_title);
    void this.history.load();
  }

  private get isDelivered() {
    return this.params.selectMode === modeType.TAKEOUT;
  }

  /** The customer's own remarks come first. Each text appears only once. */
  @computed get tags(): OrderRemark[] {
    const texts = this.texts('remark');
    const offered = this.isDelivered
      ? [texts.remark_defalut5, texts.remark_defalut1, texts.remark_defalut6]
      : [texts.remark_defalut1, texts.remark_defalut2, texts.remark_defalut3];
    const tags = [...(this.history.data ?? []), ...offered.map((remarks = '') => ({ remarks }))];
    const first = ({ remarks }: OrderRemark) => tags.find((tag) => tag.remarks === remarks);
    return tags.filter((tag) => tag === first(tag));
  }

  @computed get canSubmit() {
    return !!this.text && !this.isSaved;
  }

  @action private write(text: string) {
    this.text = text;
    this.isSaved = false;
  }

  private tellLimit() {
    void UiFeedback.showToast({ title: this.texts('remark').remark_toast_more_string ?? '' });
  }

  private enter = (text: string) => {
    if (text.length >= maxLength) this.tellLimit();
    if (text.length <= maxLength) this.write(text);
  };

  private add = ({ remarks }: OrderRemark) => {
    const text = this.text ? `${this.text}，${remarks}` : remarks;
    if (text.length > maxLength) this.tellLimit();
    else this.write(text);
  };

  private submit = () => {
    if (this.canSubmit) void this.user.checkLoginPipeline({ loginCallBack: () => this.send() });
  };

  private async send() {
    if (this.isSubmitting) return;
    this.setSubmitting(true);
    const { text } = this;
    const isAwaited = this.awaits('saved');
    const { code, msg = '' } = await this.save(text);
    this.setSubmitting(false);
    if (!isAwaited()) return;
    if (asksForLogin(code)) return this.submit();
    const { remark_commit_success = '' } = this.texts('remark');
    void UiFeedback.showToast({ title: code === 0 ? remark_commit_success : msg });
    if (code !== 0) return;
    runInAction(() => {
      this.isSaved = true;
    });
    // Before the page closes, as the customer may go back sooner.
    this.handBack(text);
    this.after(confirmationShown, this.goBack);
  }

  @action private setSubmitting(isSubmitting: boolean) {
    this.isSubmitting = isSubmitting;
  }

  private async save(text: string) {
    const check = await orderMsgSecCheck({ msg: text });
    // The text may be fine: nobody has checked it.
    if (isBusy(check.code)) return check;
    if (check.code !== 0) return { ...check, msg: this.texts('remark').remark_illegal_tip };
    return submitOrderRemarks({ remarks: text });
  }

  /** Returns the remark to the checkout, on one line, as the kitchen prints it. */
  private handBack(text: string) {
    const remark = text.replace(/[\r\n]/g, '');
    RoutePassParams.getInstance().lastRemarks = remark;
    emit(eventNames.zolveaRemark, remark);
  }

  private leave = () => {
    const { lastRemarks } = RoutePassParams.getInstance();
    if (!this.canSubmit || this.text === lastRemarks) {
      this.handBack(this.text);
      return this.goBack();
    }
    const texts = this.texts('remark');
    void UiFeedback.showModal({
      content: texts.remark_commit_tip,
      confirmText: texts.common_submit,
      confirmColor: colors.gold,
      cancelText: texts.remark_not_commit,
      onConfirmPress: this.submit,
      onCancelPress: this.goBack,
    });
  };

  render() {
    const { text, canSubmit } = this;
    const texts = this.texts('remark');
    const hint = this.isDelivered ? texts.remark_no_contact : texts.remark_input_placeholder;
    return (
      <LoginWrapper>
        <StatusBarHeader title={texts.remark_page_title} hasBack goBackCallBack={this.leave} />
        <View style={styles.page}>
          <View style={styles.paper}>
            <TextField
              multiline
              aria-label={texts.remark_page_title}
              placeholder={hint}
              placeholderTextColor={colors.quiet}
              maxLength={maxLength}
              value={text}
              style={styles.input}
              onChangeText={this.enter}
            />
            {!!text && (
              <Tappable
                aria-label={commonTexts.clearText}
                hitSlop={12}
                style={styles.clear}
                onPress={() => this.write('')}
              >
                <Icon src="/img/index/round-cancel.png" style={styles.clearIcon} />
              </Tappable>
            )}
            <Text style={styles.count}>
              {text.length} / {maxLength}
            </Text>
          </View>
          <RemarkTagPanel tags={this.tags} onTap={this.add} />
        </View>
        <Foot>
          <Button
            aria-disabled={!canSubmit}
            isAtWork={this.isSubmitting}
            text={texts.common_submit}
            onPress={this.submit}
          />
        </Foot>
      </LoginWrapper>
    );
  }
}

const styles = createStyles({
  page: { flex: 1, paddingHorizontal: 16, paddingTop: 16, backgroundColor: colors.ground },
  paper: { height: 148, padding: 14, borderRadius: 12, backgroundColor: '#fff' },
  input: {
    ...type.text,
    flex: 1,
    padding: 0,
    marginRight: 28,
    color: colors.ink,
    textAlign: 'left',
    textAlignVertical: 'top',
  },
  clear: { position: 'absolute', top: 16, right: 14 },
  clearIcon: { width: 18, height: 18 },
  count: { ...type.note, marginTop: 6, textAlign: 'right' },
});
