import { action, observable, observableRef, runInAction } from 'mobx';
import { Observer } from 'mobx-react-lite';
import { ActivityIndicator, FlatList } from 'react-native';
import { Navigator } from '../../../adapter/navigate';
import type { ApiResponse } from '../../../api/client';
import {
  deleteMessageJava,
  getMessageListJava,
  getMessageUnreadNumJava,
  messageReadAllJava,
  messageReadItemJava,
} from '../../../api/member';
import type { Message } from '../../../api/records/message';
import { LoginWrapper } from '../../../components/LoginWrapper';
import { AppConfig } from '../../../config/appConfig';
import { colors } from '../../../config/colors';
import { createStyles } from '../../../framework/units';
import { Page } from '../../Page';
import { MessageItem, rowHeight } from './_index/MessageItem';
import { MessageEmptyTip, MessageErrorTip, UnreadTip } from './_index/tips';

const { routes } = AppConfig;
const pageSize = 10;
/** From this many unread messages on, they can be marked as read at once. */
const manyUnread = 5;

const targets: Record<number, string> = {
  1: routes.missionCenter,
  2: routes.openNebbix,
  3: routes.memberBenefits,
  4: routes.coupon,
};

/** What the chain has told this member. */
export default class MessageCenterPage extends Page {
  static override settings = { disableScroll: true };

  @observableRef accessor messages: Message[] = [];
  @observable accessor unread = 0;
  @observable accessor loading = false;
  /** To the last question for messages. */
  @observableRef accessor answer: ApiResponse | undefined;
  /** The row whose delete button is in view. */
  @observable accessor openId = -1;
  /** The last page of the list that has arrived, and the number of all messages. */
  private page = 0;
  private total = 1;

  override componentDidMount() {
    this.setTitle(() => this.texts('my').member_menu_message_center);
  }

  /** The customer may come back from the login that the first question was refused for. */
  override componentDidShow() {
    if (this.messages.length) return;
    void this.countUnread();
    void this.loadMore();
  }

  private async countUnread() {
    const { code, data } = await getMessageUnreadNumJava();
    if (code !== 0 || !data) return;
    runInAction(() => {
      this.unread = data;
    });
  }

  @action async loadMore() {
    const current = this.page + 1;
    if (this.loading || current > this.total) return;
    this.loading = true;
    const answer = await getMessageListJava({ current, size: pageSize });
    const { code, data } = answer;
    runInAction(() => {
      this.loading = false;
      this.answer = answer;
      if (code !== 0 || !data) return;
      const known = new Set(this.messages.map(({ id }) => id));
      this.messages = [...this.messages, ...data.records.filter(({ id }) => !known.has(id))];
      this.total = data.total ?? 0;
      this.page = current;
    });
  }

  async readAll() {
    const { code, status } = await messageReadAllJava();
    if (code !== 0 || status !== 200) return;
    runInAction(() => {
      this.messages = this.messages.map((message) => ({ ...message, tab: 1 }));
      this.unread = 0;
    });
  }

  async open(message: Message) {
    if (message.tab !== 1) {
      const { code } = await messageReadItemJava(message.id);
      if (code !== 0) return;
      runInAction(() => {
        this.messages = this.messages.map((one) => (one === message ? { ...one, tab: 1 } : one));
      });
    }
    const target = targets[message.pathGo];
    if (target && this.isInView) Navigator.to(target);
  }

  async delete(id: number) {
    const { code } = await deleteMessageJava(id);
    if (code !== 0) return;
    runInAction(() => {
      this.messages = this.messages.filter((message) => message.id !== id);
      // The rest of the list has moved up by one: the page that it moved into is asked for again.
      this.page = Math.min(this.page, Math.floor(this.messages.length / pageSize));
    });
  }

  @action private showDelete(id: number, shown: boolean) {
    this.openId = shown ? id : -1;
  }

  /** Below the messages, or in their place. */
  private renderEnd() {
    if (this.loading || !this.answer) {
      return <ActivityIndicator style={styles.waiting} color={colors.gold} />;
    }
    if (this.answer.code !== 0) {
      return <MessageErrorTip reloadAction={() => void this.loadMore()} />;
    }
    return this.messages.length ? null : <MessageEmptyTip />;
  }

  render() {
    return (
      <LoginWrapper
        resMainData={this.messages.length ? undefined : this.answer}
        onReLoad={() => void this.loadMore()}
      >
        {this.unread >= manyUnread && (
          <UnreadTip unreadNum={this.unread} allRead={() => void this.readAll()} />
        )}
        <FlatList
          testID="messages"
          data={this.messages}
          keyExtractor={({ id }) => String(id)}
          getItemLayout={(_, index) => ({ index, length: rowHeight, offset: rowHeight * index })}
          renderItem={({ item }) => (
            <Observer>
              {() => (
                <MessageItem
                  item={item}
                  open={this.openId === item.id}
                  onOpen={(shown) => this.showDelete(item.id, shown)}
                  onDelete={() => void this.delete(item.id)}
                  onPress={() => void this.open(item)}
                />
              )}
            </Observer>
          )}
          ListFooterComponent={this.renderEnd()}
          onEndReachedThreshold={0.2}
          onEndReached={() => void this.loadMore()}
        />
      </LoginWrapper>
    );
  }
}

const styles = createStyles({ waiting: { padding: 24 } });
