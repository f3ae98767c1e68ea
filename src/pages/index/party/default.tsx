import { Text, View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { checkPartyOrderNo } from '#/api/party';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { Page } from '#/pages/Page';
import { Tappable } from '#/platform/Tappable';

/** Whoever is in a group order can't join another: this leads to theirs. */
export default class PartyDefaultPage extends Page {
  static override settings = { disableScroll: true };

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

  private onClickBottonFun = async () => {
    if (!this.uniqueId) await this.findOrder();
    if (this.uniqueId && this.isInView) {
      Navigator.redirect(url(routes.partyOrder, { no: this.uniqueId }));
    }
  };

  render() {
    const { party_order_progress, party_select_my_order } = this.texts('party');
    return (
      <View style={styles.page}>
        <Icon src="/img/party/content_img_placeholder1.png" style={styles.picture} />
        <Text style={styles.text}>{party_order_progress}</Text>
        <Tappable style={styles.button} onPress={this.onClickBottonFun}>
          <Text style={styles.buttonText}>{party_select_my_order}</Text>
        </Tappable>
      </View>
    );
  }
}

const styles = createStyles({
  page: { flex: 1, alignItems: 'center', padding: 32, backgroundColor: colors.ground },
  picture: { width: 200, height: 200, marginTop: 48 },
  text: {
    marginTop: 16,
    marginBottom: 32,
    fontSize: 15,
    lineHeight: 22,
    textAlign: 'center',
    color: colors.text,
  },
  button: {
    minWidth: 200,
    height: 46,
    paddingHorizontal: 24,
    borderRadius: 23,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.ink,
  },
  buttonText: { fontSize: 16, fontWeight: '600', color: '#fff' },
});
