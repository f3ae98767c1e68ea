import { observableRef, runInAction } from 'mobx';
import { ScrollView } from 'react-native';
import type { ApiResponse } from '#/api/client';
import { getOrderItemList } from '#/api/evaluation';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import type { RouteParams } from '#/config/routes';
import { emit } from '#/framework/pageResults';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { FailedPage } from '#/kit/FailedPage';
import { Foot } from '#/kit/Foot';
import { Page } from '#/pages/Page';
import { listIn } from '#/utils/shape';
import { soundGood } from '../_evaluation/goods';
import { type ChoiceValue, MultiChoiceList } from '../_evaluation/MultiChoiceList';

/** Goods of an order, for the evaluation below this page to mention. */
export default class SelectMoreGoodsPage extends Page<
  RouteParams['/pages/code/evaluation/select_more_goods/index']
> {
  static override settings = { disableScroll: true };

  @observableRef accessor goods: ChoiceValue[] = [];
  /** The answer that brought no goods. */
  @observableRef private accessor obstacle: ApiResponse | undefined;
  private chosen: ChoiceValue[] = [];

  override componentDidMount() {
    this.setTitle(() => this.texts('evaluation').evaluation_select_more_goods);
    this.onCustomerChange(this.goBack);
    void this.load();
  }

  private load = async () => {
    const { orderId } = this.params;
    if (!orderId) return;
    const isAwaited = this.awaits('goods');
    const answer = await getOrderItemList(orderId);
    if (!isAwaited()) return;
    const items = answer.code === 0 ? listIn(answer.data, soundGood) : undefined;
    runInAction(() => {
      this.obstacle = items ? undefined : answer;
      this.goods = (items ?? []).map(({ orderItemId, productName, img }) => ({
        id: orderItemId,
        value: productName,
        img,
      }));
    });
  };

  private choose = (chosen: ChoiceValue[]) => {
    this.chosen = chosen;
  };

  private confirm = () => {
    if (!this.isInView) return;
    emit('onSelectGoods', this.chosen);
    this.goBack();
  };

  render() {
    return (
      <LoginWrapper resMainData={this.obstacle} onReLoad={this.load}>
        {this.obstacle ? (
          <FailedPage retry={this.load} />
        ) : (
          <ScrollView contentContainerStyle={styles.goods}>
            <MultiChoiceList type="goods" values={this.goods} onChoice={this.choose} />
          </ScrollView>
        )}
        <Foot>
          <Button text={this.texts('evaluation').evaluation_confirm} onPress={this.confirm} />
        </Foot>
      </LoginWrapper>
    );
  }
}

const styles = createStyles({ goods: { padding: 20 } });
