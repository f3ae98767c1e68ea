import { action, observable } from 'mobx';
import type { ReactElement } from 'react';
import { View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { track } from '#/api/analytics';
import { asksForLogin } from '#/api/client';
import { getReceivedListInfo, sendRecordListInfo } from '#/api/giftCard';
import type { ReceivedGiftRecord, SentGiftRecord } from '#/api/records/giftCard';
import { cardShopPage } from '#/components/giftCard/entries';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { IEventName } from '#/config/analyticsEvents';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { EmptyList } from '#/kit/EmptyList';
import { Foot } from '#/kit/Foot';
import { PagedList } from '#/kit/PagedList';
import type { PagedRecords } from '#/kit/PagedRecords';
import { SwiperAdapter } from '#/kit/SwiperAdapter';
import { TabHeader } from '#/kit/TabHeader';
import { Page } from '#/pages/Page';
import { cardRecords } from '../_gift_card/records/cardRecords';
import { receivedStates, receivedStatusConfig, sentStates } from '../_gift_card/records/cardStates';
import { GiftRecordItem } from '../_gift_card/records/GiftRecordItem';

/** Received cards that were given away are listed as sent. */
const isKept = ({ state }: ReceivedGiftRecord) => state <= receivedStatusConfig.R_CANCELLED;
const idOf = ({ id }: { id: string }) => id;

export default class GiftRecordPage extends Page {
  static override settings = { disableScroll: true, backgroundColor: colors.ground };

  readonly received = cardRecords(getReceivedListInfo, isKept, idOf);
  readonly sent = cardRecords(sendRecordListInfo, ({ state }) => state in sentStates, idOf);
  @observable accessor tab = 0;

  override componentDidMount() {
    this.setTitle(() => this.texts('vopp').vopp_card_receive_record_list);
    this.onCustomerChange(() => {
      void this.received.restart();
      void this.sent.restart();
    });
  }

  override componentDidShow() {
    void this.refresh();
  }

  private refresh = () => {
    void this.sent.refresh();
    return this.received.refresh();
  };

  private select = action((tab: number) => {
    this.tab = tab;
  });

  private giveOne = async () => {
    track(IEventName.VOPP_CARD_I_WANT_SEND, '');
    await this.user.checkGiftCardAB();
    if (this.isInView) Navigator.redirect(cardShopPage(this.user));
  };

  private receivedRow = (gift: ReceivedGiftRecord) => {
    const texts = this.texts('vopp');
    const friend = { icon: gift.senderIcon };
    return (
      <GiftRecordItem
        card={gift}
        state={receivedStates[gift.state]}
        info={[
          { label: texts.vopp_card_sender_user, value: gift.senderName, friend },
          { label: texts.vopp_card_receive_time, value: gift.receiveTime },
        ]}
        onPress={() => Navigator.to(url(routes.receivedCardDetail, { id: gift.id }))}
      />
    );
  };

  private sentRow = (gift: SentGiftRecord) => {
    const texts = this.texts('vopp');
    const { receiverName: value, receiverIcon: icon } = gift;
    const receiver = { label: texts.vopp_card_reveiver_user, value, friend: { icon } };
    return (
      <GiftRecordItem
        card={gift}
        state={sentStates[gift.state]}
        info={[
          ...(value ? [receiver] : []),
          { label: texts.vopp_card_send_time, value: gift.sendTime },
        ]}
        onPress={() => Navigator.to(url(routes.transformCardDetail, { id: gift.id }))}
      />
    );
  };

  private pane<T>(list: PagedRecords<T>, row: (record: T) => ReactElement) {
    return (
      <PagedList
        list={list}
        renderItem={row}
        empty={
          <EmptyList
            picture="/img/common/img_norecord.png"
            text={this.texts('coupon').coupon_no_record}
          />
        }
      />
    );
  }

  render() {
    const texts = this.texts('vopp');
    const obstacles = [this.received.obstacle, this.sent.obstacle];
    return (
      <LoginWrapper
        // Other failures are shown in the list, so that they don't cover its neighbour.
        resMainData={obstacles.find((answer) => asksForLogin(answer?.code))}
        onReLoad={this.refresh}
      >
        <TabHeader
          current={this.tab}
          tabList={[{ title: texts.vopp_card_receive_list }, { title: texts.vopp_card_send_list }]}
          onClick={(_, index) => this.select(index)}
        />
        <SwiperAdapter
          current={this.tab}
          style={styles.pane}
          onChange={({ detail }) => this.select(detail.current)}
        >
          <View style={styles.pane}>
            {this.pane(this.received, this.receivedRow)}
            {this.received.records.length > 0 && (
              <Foot>
                <Button text={texts.vopp_card_me_want_to_send} onPress={this.giveOne} />
              </Foot>
            )}
          </View>
          <View style={styles.pane}>{this.pane(this.sent, this.sentRow)}</View>
        </SwiperAdapter>
      </LoginWrapper>
    );
  }
}

const styles = createStyles({ pane: { flex: 1 } });
