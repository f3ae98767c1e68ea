import { ScrollView } from 'react-native';
import { Answered } from '#/components/Answered';
import type { RouteParams } from '#/config/routes';
import { emit } from '#/framework/pageResults';
import { createStyles } from '#/framework/units';
import { AdapterButton } from '#/kit/AdapterButton';
import { Page } from '#/pages/Page';
import type { ChoiceValue } from '../_evaluation/choiceValue';
import { askGoods } from '../_evaluation/goods';
import { MultiChoiceList } from '../_evaluation/MultiChoiceList';

/** List of an order's goods, to mention in its review. */
export default class SelectMoreGoodsPage extends Page<
  RouteParams['/pages/code/evaluation/select_more_goods/index']
> {
  static override settings = { disableScroll: true };

  readonly goods = this.answerTo(() => askGoods(this.params.orderId ?? ''));
  private chosen: ChoiceValue[] = [];

  override componentDidMount() {
    this.setTitle(() => this.texts('evaluation').evaluation_select_more_goods);
    this.closeForNextCustomer();
    void this.goods.load();
  }

  private choose = (chosen: ChoiceValue[]) => {
    this.chosen = chosen;
  };

  private confirm = () => {
    if (!this.isInView) return;
    emit('onSelectGoods', this.chosen);
    this.goBack();
  };

  private choice = (goods: ChoiceValue[]) => (
    <>
      <ScrollView contentContainerStyle={styles.goods}>
        <MultiChoiceList type="goods" values={goods} onChoice={this.choose} />
      </ScrollView>
      <AdapterButton title={this.texts('evaluation').evaluation_confirm} onClick={this.confirm} />
    </>
  );

  render() {
    return (
      <Answered isFinal answer={this.goods}>
        {this.choice}
      </Answered>
    );
  }
}

const styles = createStyles({ goods: { padding: 20 } });
