import { Text, View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { checkPartyOrderNo } from '#/api/party';
import { asMember } from '#/components/login/asMember';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { Page } from '#/pages/Page';

/** Shown to a customer who is already in another group order, and leads there. */
export default class PartyDefaultPage extends Page {
  static override settings = { disableScroll: true, backgroundColor: colors.ground };

  private uniqueId = '';

  override componentDidMount() {
    this.setTitle(() => this.texts('party').party_party_title);
    this.onCustomerChange(() => {
      this.uniqueId = '';
    });
  }

  override componentDidShow() {
    if (!this.uniqueId) void this.findOrder();
  }

  private async findOrder() {
    const isAwaited = this.awaits('order');
    const { code, data } = await checkPartyOrderNo();
    if (code === 0 && isAwaited()) this.uniqueId = data?.uniqueId ?? '';
  }

  private onClickBottonFun = () => asMember(this.user, () => this.openOrder());

  private async openOrder() {
    if (!this.uniqueId) await this.findOrder();
    if (this.uniqueId && this.isInView) {
      Navigator.redirect(url(routes.partyOrder, { no: this.uniqueId }));
    }
  }

  render() {
    const { party_order_progress, party_select_my_order } = this.texts('party');
    return (
      <LoginWrapper>
        <View style={styles.page}>
          <Icon src="/img/party/content_img_placeholder1.png" style={styles.picture} />
          <Text style={styles.text}>{party_order_progress}</Text>
          <Button text={party_select_my_order} onPress={this.onClickBottonFun} />
        </View>
      </LoginWrapper>
    );
  }
}

const styles = createStyles({
  page: { flex: 1, alignItems: 'center', padding: 32, backgroundColor: colors.ground },
  picture: { width: 200, height: 200, marginTop: 48 },
  text: { ...type.text, marginTop: 16, marginBottom: 32, textAlign: 'center' },
});
