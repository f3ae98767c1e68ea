import { action, observable, runInAction } from 'mobx';
import { tell, waiting } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { type ApiResponse, asksForLogin, isBusy } from '#/api/client';
import {
  deleteMessageJava,
  getMessageListJava,
  getMessageUnreadNumJava,
  messageReadAllJava,
  messageReadItemJava,
} from '#/api/member';
import type { Message } from '#/api/records/message';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { routes } from '#/config/routes';
import { EmptyList } from '#/kit/EmptyList';
import { PagedList } from '#/kit/PagedList';
import { PagedRecords } from '#/kit/PagedRecords';
import { reasonOf } from '#/kit/reason';
import { Page } from '#/pages/Page';
import { MessageItem } from './_index/MessageItem';
import { UnreadTip } from './_index/UnreadTip';

/** Number of unread messages from which all can be marked as read at once. */
const manyUnread = 5;

const targets: Record<number, string> = {
  1: routes.missionCenter,
  2: routes.openNebbix,
  3: routes.memberBenefits,
  4: routes.coupon,
};

export default class MessageCenterPage extends Page {
  static override settings = { disableScroll: true };

  readonly list = new PagedRecords<Message>(
    (current, size) => {
      if (current === 1) void this.unread.load();
      return getMessageListJava({ current, size });
    },
    ({ id }) => id,
  );
  private readonly unread = this.answerTo(getMessageUnreadNumJava);
  @observable accessor openId = '';

  override componentDidMount() {
    this.setTitle(() => this.texts('my').member_menu_message_center);
    this.onCustomerChange(() => void this.list.restart());
  }

  /** After a login on another page, the messages are requested again. */
  override componentDidShow() {
    if (!this.list.records.length) void this.list.loadMore();
  }

  /** Sends a change. If the session is over, the list shows the login. */
  private async change(request: Promise<ApiResponse>) {
    const answer = await waiting(this.texts('common').common_loading, request);
    if (asksForLogin(answer.code)) void this.list.refresh();
    else if (isBusy(answer.code)) tell(reasonOf(answer));
    return answer;
  }

  async readAll() {
    const { code, status } = await this.change(messageReadAllJava());
    if (code !== 0 || status !== 200) return;
    runInAction(() => {
      this.list.records = this.list.records.map((message) => ({ ...message, tab: 1 }));
      this.unread.data = 0;
    });
  }

  async open(message: Message) {
    if (message.tab !== 1) {
      const { code } = await this.change(messageReadItemJava(message.id));
      if (code !== 0) return;
      runInAction(() => {
        this.list.records = this.list.records.map((one) =>
          one === message ? { ...one, tab: 1 } : one,
        );
      });
    }
    const target = targets[message.pathGo];
    if (target && this.isInView) Navigator.to(target);
  }

  async delete(message: Message) {
    const { code } = await this.change(deleteMessageJava(message.id));
    if (code === 0) this.list.remove(message);
  }

  @action private showDelete(id: string, shown: boolean) {
    this.openId = shown ? id : '';
  }

  render() {
    const { data: unread = 0 } = this.unread;
    return (
      <LoginWrapper resMainData={this.list.obstacle} onReLoad={() => this.list.refresh()}>
        {unread >= manyUnread && (
          <UnreadTip unreadNum={unread} allRead={() => void this.readAll()} />
        )}
        <PagedList
          testID="messages"
          list={this.list}
          renderItem={(item) => (
            <MessageItem
              item={item}
              open={this.openId === item.id}
              onOpen={(shown) => this.showDelete(item.id, shown)}
              onDelete={() => void this.delete(item)}
              onPress={() => void this.open(item)}
            />
          )}
          empty={
            <EmptyList
              picture={require('../../../../assets/img/message/none.png')}
              text={this.texts('message_center').message_center_empty}
            />
          }
        />
      </LoginWrapper>
    );
  }
}
