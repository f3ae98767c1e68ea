import { action, computed, observable } from 'mobx';
import { View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { ApplyMenuRow } from '#/components/ApplyMenuRow';
import { type Reason, ReasonPickerModal } from '#/components/ReasonPickerModal';
import { type RouteParams, routes } from '#/config/routes';
import { Block } from '#/kit/Block';
import { SheetModal } from '#/kit/SheetModal';
import { CardLine } from '../_order/DetailCard';
import { RefundedGoods } from '../_refund/RefundedGoods';
import { RefundFormPage } from '../_refund/RefundFormPage';
import { refundGoods } from '../_refund/refundGoods';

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
/** States by `goodStateN`. With any other value the customer chooses the state. */
const knownStates: Record<string, GoodsState> = { 1: 1, 2: 0 };

/** Refund form for department store goods, for new and earlier requests. */
export default class MallRefundApplyPage extends RefundFormPage<
  RouteParams['/pages/code/refund_apply_mall/index']
> {
  protected readonly place = 'src/pages/code/refund_apply_mall';
  private readonly passed = refundGoods();
  private readonly knownState = knownStates[this.params.goodStateN ?? ''];

  @observable accessor resonText = String(this.earlier?.refundReason ?? '');
  @observable accessor goodsState: GoodsState | undefined =
    this.knownState ?? this.kept?.goodsStatus;
  @observable accessor upTagModal = false;
  @observable accessor upTagGoodsModal = false;

  override componentDidMount() {
    super.componentDidMount();
    if (!this.passed) Navigator.tab(routes.code);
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

  protected get choices() {
    return { refundReason: this.resonText, goodsStatus: this.goodsState };
  }

  private postMallRefund() {
    if (this.passed) this.sendMall(this.passed, this.choices);
  }

  @action private closeSheets = () => {
    this.upTagModal = false;
    this.upTagGoodsModal = false;
  };

  private sheets() {
    const texts = this.texts('refund');
    return (
      <>
        <SheetModal
          name={texts.refund_cause}
          visible={this.upTagModal}
          hasCross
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
          name={texts.refund_goods_sand_status}
          visible={this.upTagGoodsModal}
          hasCross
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
    const [item] = passed?.goods ?? [];
    const rows = (
      <>
        {item && (
          <Block>
            <RefundedGoods isLink goods={[item]} />
          </Block>
        )}
        <View>
          {this.knownState === undefined && (
            <>
              <ApplyMenuRow
                content={texts.refund_goods_sand_status ?? ''}
                tipContent={goodsStateText || (texts.refund_no_choose ?? '')}
                choose={!!goodsStateText}
                onChoose={open('upTagGoodsModal')}
              />
              <CardLine />
            </>
          )}
          <ApplyMenuRow
            content={texts.refund_cause ?? ''}
            tipContent={resonText || (texts.refund_no_choose ?? '')}
            choose={!!resonText}
            onChoose={open('upTagModal')}
          />
        </View>
      </>
    );
    return (
      <>
        {this.form({
          children: rows,
          hint: texts.refund_text_placeholder,
          mostPictures: 3,
          isIncomplete: this.submitDisable,
          submit: this.submit,
        })}
        {this.sheets()}
      </>
    );
  }
}
