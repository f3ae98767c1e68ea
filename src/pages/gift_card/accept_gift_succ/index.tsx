import { action, observableRef } from 'mobx';
import { Text, View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { handed, RoutePassParams } from '#/adapter/routePassParams';
import { track } from '#/api/analytics';
import { takenCardIn } from '#/api/records/giftCard';
import { CardFace } from '#/components/giftCard/CardFace';
import { cardShopPage, ownCardsPage } from '#/components/giftCard/entries';
import { nameAndValue } from '#/components/giftCard/faceValue';
import { IEventName } from '#/config/analyticsEvents';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { Page } from '#/pages/Page';

/** Analytics code for customers who send a card after receiving one. */
const afterGift = 4;

export default class AcceptGiftSuccessPage extends Page {
  @observableRef accessor card = handed('acceptSuccData', takenCardIn);

  override componentDidMount() {
    this.setTitle(() => this.texts('vopp').vopp_card_nav_title);
    void this.user.checkGiftCardAB();
    this.onCustomerChange(
      action(() => {
        this.card = undefined;
      }),
    );
  }

  override componentWillUnmount() {
    RoutePassParams.getInstance().acceptSuccData = null;
  }

  private readonly seeCards = async () => {
    await this.user.checkGiftCardAB();
    const acceptTab = this.card?.active === false ? 1 : 0;
    if (this.isInView) Navigator.redirect(ownCardsPage(this.user, { acceptSuccess: 1, acceptTab }));
  };

  private readonly sendOne = async () => {
    track(IEventName.VOPP_CARD_I_WANT_SEND, '', { acceptStatus_var: afterGift });
    await this.user.checkGiftCardAB();
    if (this.isInView) Navigator.redirect(cardShopPage(this.user));
  };

  render() {
    const texts = this.texts('vopp');
    const { card } = this;
    return (
      <View style={styles.page}>
        {card ? (
          <>
            <CardFace src={card.cardPic} />
            <Text style={styles.name}>{nameAndValue(card.cardName, card.cardAmount)}</Text>
          </>
        ) : (
          <Icon src="/img/my/gift_card/giftcard_img_client_pop.png" style={styles.picture} />
        )}
        <Text role="heading" style={styles.title}>
          {texts.vopp_card_congratulate_receive_gift}
        </Text>
        <Text style={styles.text}>{texts.vopp_card_receive_tip_text}</Text>
        <Button
          text={texts.vopp_card_exchange_view}
          style={styles.button}
          onPress={() => void this.seeCards()}
        />
        <Button
          kind="quiet"
          size="medium"
          color={colors.link}
          text={texts.vopp_card_me_want_to_send_label}
          onPress={() => void this.sendOne()}
        />
      </View>
    );
  }
}

const styles = createStyles({
  page: { alignItems: 'center', paddingTop: 28, paddingHorizontal: 28, paddingBottom: 28 },
  picture: { width: 240, height: 200 },
  name: { ...type.item, marginTop: 14 },
  title: { ...type.title, marginTop: 32, textAlign: 'center' },
  text: { ...type.text, marginTop: 6, textAlign: 'center' },
  button: { marginTop: 32, marginBottom: 8 },
});
