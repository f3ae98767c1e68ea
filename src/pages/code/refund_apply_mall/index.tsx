import { action, computed, observable, runInAction } from 'mobx';
import { ScrollView, Text, View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { ApplyMenuRow } from '#/components/ApplyMenuRow';
import { ImageChooseView } from '#/components/ImageChooseView';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { type Reason, ReasonPickerModal } from '#/components/ReasonPickerModal';
import { colors } from '#/config/colors';
import { type RouteParams, routes } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { SheetModal } from '#/kit/SheetModal';
import { LangStore } from '#/lang/langStore';
import { parse } from '#/utils/shape';
import { Explanation } from '../_refund/Explanation';
import { earlierRefund, picturesOf } from '../_refund/earlierRefund';
import { RefundedGoods } from '../_refund/RefundedGoods';
import { RefundFormPage } from '../_refund/RefundFormPage';
import { refundGoods } from '../_refund/refundGoods';
import { SubmitButton } from '../_refund/SubmitButton';

const mallRefundTag = [
  'refund_mall_untake',
  'refund_mall_untime',
  'refund_mall_unrecord',
  'refund_mall_omisson',
  'refund_mall_damage',
  'refund_mall_RefundFreight',
  'refund_mall_PeculiarSmell',
  'refund_mall_flaw',
  'refund_mall_size_wrong',
  'refund_mall_color_wrong',
  'refund_mall_wrong_hair',
  'refund_mall_other',
] as const;

type GoodsState = 0 | 1;
/** By `goodStateN`; any other leaves it to the customer. */
const knownStates: Record<string, GoodsState> = { 1: 1, 2: 0 };

/** Time for the keyboard to go. */
const farewell = 300;

/** Asks for the money of goods of the department store, anew or in other words. */
export default class MallRefundApplyPage extends RefundFormPage<
  RouteParams['/pages/code/refund_apply_mall/index']
> {
  protected readonly place = 'src/pages/code/refund_apply_mall';
  private readonly passed = refundGoods();
  private readonly earlier = parse(this.params.changeStatus ?? '', earlierRefund);
  private readonly earlierPictures = picturesOf(this.earlier);
  private readonly knownState = knownStates[this.params.goodStateN ?? ''];

  @observable accessor resonText = '';
  @observable accessor goodsState: GoodsState | undefined = this.knownState;
  @observable accessor upTagModal = false;
  @observable accessor upTagGoodsModal = false;

  override componentDidMount() {
    super.componentDidMount();
    if (!this.passed) return Navigator.tab(routes.code);
    runInAction(() => {
      this.textAreaValue = String(this.earlier?.refundGist ?? '');
      this.resonText = String(this.earlier?.refundReason ?? '');
      this.imageList = this.earlierPictures;
    });
  }

  private get reasons(): Reason[] {
    const texts = this.texts('refund');
    return mallRefundTag.map((key, id) => ({ id, name: texts[key] ?? '' }));
  }

  private get goodRefundTag(): { id: GoodsState; name: string }[] {
    const texts = this.texts('refund');
    return [
      { id: 1, name: texts.refund_Delivered ?? '' },
      { id: 0, name: texts.refund_not_delivered ?? '' },
    ];
  }

  private get goodsStateText() {
    return this.goodRefundTag.find(({ id }) => id === this.goodsState)?.name ?? '';
  }

  @computed get submitDisable() {
    return !this.textAreaValue || !this.resonText || this.goodsState === undefined;
  }

  private submit = () => {
    if (this.submitDisable) return;
    void this.user.checkLoginPipeline({ loginCallBack: () => this.postMallRefund() });
  };

  private postMallRefund() {
    const { passed, resonText: refundReason, goodsState: goodsStatus } = this;
    if (passed) this.sendMall(passed, { refundReason, goodsStatus });
  }

  @action private closeSheets = () => {
    this.upTagModal = false;
    this.upTagGoodsModal = false;
  };

  /** Blanks explain nothing. */
  private trim = () => void this.after(farewell, () => this.write(this.textAreaValue.trim()));

  private sheets() {
    const texts = this.texts('refund');
    return (
      <>
        <SheetModal
          visible={this.upTagModal}
          onCancel={this.closeSheets}
          onDismiss={this.closeSheets}
        >
          <ReasonPickerModal
            modalTitle={texts.refund_cause ?? ''}
            tagArray={this.reasons}
            chooseNow={this.resonText}
            onChooseTag={action(({ name }: Reason) => {
              this.resonText = name;
              this.closeSheets();
            })}
            onCloseModal={this.closeSheets}
          />
        </SheetModal>
        <SheetModal
          visible={this.upTagGoodsModal}
          onCancel={this.closeSheets}
          onDismiss={this.closeSheets}
        >
          <ReasonPickerModal
            modalTitle={texts.refund_goods_sand_status ?? ''}
            tagArray={this.goodRefundTag}
            chooseNow={this.goodsStateText}
            onChooseTag={action(({ id }: { id: GoodsState }) => {
              this.goodsState = id;
              this.closeSheets();
            })}
            onCloseModal={this.closeSheets}
          />
        </SheetModal>
      </>
    );
  }

  render() {
    const texts = this.texts('refund');
    const { goodsStateText, resonText, passed } = this;
    const open = (sheet: 'upTagModal' | 'upTagGoodsModal') =>
      action(() => {
        this[sheet] = true;
      });
    return (
      <LoginWrapper>
        <ScrollView
          automaticallyAdjustKeyboardInsets
          keyboardShouldPersistTaps="handled"
          style={styles.page}
          contentContainerStyle={styles.blocks}
        >
          <View style={styles.block}>
            <RefundedGoods isLink goods={passed?.goods.slice(0, 1) ?? []} />
          </View>
          <View>
            {this.knownState === undefined && (
              <View style={styles.line}>
                <ApplyMenuRow
                  content={texts.refund_goods_sand_status ?? ''}
                  tipContent={goodsStateText || (texts.refund_no_choose ?? '')}
                  choose={!!goodsStateText}
                  onChoose={open('upTagGoodsModal')}
                />
              </View>
            )}
            <ApplyMenuRow
              content={texts.refund_cause ?? ''}
              tipContent={resonText || (texts.refund_no_choose ?? '')}
              choose={!!resonText}
              onChoose={open('upTagModal')}
            />
          </View>
          <View style={[styles.block, styles.part]}>
            <Text style={styles.title}>{texts.refund_explain}</Text>
            <Explanation
              label={texts.refund_explain}
              hint={texts.refund_text_placeholder}
              value={this.textAreaValue}
              onChange={this.write}
              onSubmit={this.trim}
            />
          </View>
          <View style={[styles.block, styles.part]}>
            <Text style={styles.title}>
              {LangStore.template(texts.refund_up_tips, { count: 3 })}
            </Text>
            <ImageChooseView pictures={this.earlierPictures} onImgsChoose={this.choosePictures} />
          </View>
          <View style={styles.foot}>
            <Text style={styles.next}>{texts.refund_next_step}</Text>
            <SubmitButton isIdle={this.submitDisable} idleOpacity={0.3} onPress={this.submit} />
          </View>
        </ScrollView>
        {this.sheets()}
      </LoginWrapper>
    );
  }
}

const styles = createStyles({
  page: { flex: 1, backgroundColor: colors.ground },
  blocks: { gap: 8, paddingBottom: 34 },
  block: { paddingHorizontal: 16, backgroundColor: '#fff' },
  part: { gap: 12, paddingVertical: 16 },
  line: { borderBottomWidth: 1, borderColor: colors.line },
  title: { fontSize: 16, lineHeight: 22, color: colors.ink },
  foot: { gap: 12, paddingHorizontal: 16, paddingTop: 8 },
  next: { fontSize: 12, lineHeight: 18, color: colors.quiet },
});
