import { action, observable } from 'mobx';
import { Text } from 'react-native';
import { tell, waiting } from '#/adapter/feedback';
import { deleteFirstDataCard, fetchFirstDataPaySign, getFirstDataCardList } from '#/api/payment';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { on } from '#/framework/pageResults';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';
import { firstDataForm } from '#/store/payment/cards';
import { openGateway } from '#/store/payment/gateway';
import { SavedCardsPage } from '../_card/SavedCardsPage';

/** Cards for shops in Singapore. */
export default class FirstDataCardPage extends SavedCardsPage {
  @observable accessor showTip = true;

  protected override readonly addsAlways = true;
  protected ask = getFirstDataCardList;
  protected remove = deleteFirstDataCard;

  override componentDidMount() {
    super.componentDidMount();
    // The event follows each visit to the gateway's page, whatever its result.
    this.listen(
      on('FIRST_DATA', (end) => {
        if (end === 2) tell(this.texts('bank_card').common_fail);
        void this.cards.load();
      }),
    );
  }

  protected async add() {
    const { code, data, msg } = await waiting(
      this.texts('bank_card').common_loading,
      fetchFirstDataPaySign({
        requestedAmount: '1',
        requestedAmountCurrency: this.currency,
        saveCardInfoFlag: 1,
        transactionType: 2,
      }),
    );
    if (code !== 0 || !data) return tell(msg || this.texts('bank_card').common_fail);
    if (!this.isInView) return;
    await openGateway(routes.firstDataPay, { form: firstDataForm('preauth', data) });
  }

  @action private readonly closeTip = () => {
    this.showTip = false;
  };

  protected override renderTip() {
    if (!this.showTip) return null;
    return (
      <Tappable style={styles.tip} onPress={this.closeTip}>
        <Icon src="/img/my/icon_tip_yellow.png" style={styles.icon} />
        <Text style={styles.text}>{this.texts('bank_card').add_credit_update_tip}</Text>
        <Icon src="/img/my/icon_close_yellow.png" style={styles.icon} />
      </Tappable>
    );
  }
}

const styles = createStyles({
  tip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    marginBottom: 12,
    padding: 12,
    borderRadius: 8,
    backgroundColor: colors.hint,
  },
  icon: { width: 16, height: 16 },
  text: { ...type.note, flex: 1, color: colors.link },
});
