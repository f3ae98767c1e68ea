import { action, computed, observable } from 'mobx';
import { AppEvents } from '#/adapter/appEvents';
import { tell } from '#/adapter/feedback';
import { postCancelRedPoint } from '#/api/giftCard';
import { askForOwnCards, type OwnCards } from '#/components/giftCard/ownCards';
import { eventNames } from '#/config/names';
import type { RouteParams } from '#/config/routes';
import { Answer } from '#/kit/Answer';
import { LangStore } from '#/lang/langStore';
import type { User } from '#/store/user';

export const tabs = { usable: 0, waiting: 1 } as const;
type Tab = (typeof tabs)[keyof typeof tabs];

/** Message to show once the cards have loaded. */
type News = 'active' | 'bought' | 'added';

/** Highest number of active cards. */
const maxActive = 15;

function wordsOf(news: News, { usable }: OwnCards) {
  const texts = LangStore.getLang('', 'vopp');
  if (news === 'bought') return texts.vopp_card_active_none;
  if (news === 'added') return texts.vopp_card_exchange_succ;
  if (usable.length >= maxActive) return texts.vopp_card_active_eq15;
  return usable.length === maxActive - 1
    ? texts.vopp_card_active_eq14
    : texts.vopp_card_active_less14;
}

/** The tab and message for each `toastType` of a change. Other changes show no message. */
const changes: Record<number, { tab: Tab; news: News }> = {
  1: { tab: tabs.usable, news: 'active' },
  2: { tab: tabs.waiting, news: 'bought' },
  3: { tab: tabs.usable, news: 'added' },
};

type Wish = RouteParams['/pages/gift_card/my_gift_card/index'];

/**
 * The shop removes and restores the panel with its tab. Each set of parameters takes effect once.
 */
const done = new WeakSet<Wish>();

export class MyCards {
  readonly answer = new Answer(askForOwnCards);
  @observable accessor tab: Tab = tabs.usable;
  private news?: News;
  private isInView = false;

  constructor(private readonly wish: Wish) {
    if (done.has(wish)) return;
    if (wish.acceptTab === '1') this.tab = tabs.waiting;
    if (wish.acceptSuccess === '1') this.news = 'active';
    if (wish.exchange === '1') this.news = 'added';
  }

  /** Reloads the cards, which may have been spent or given away since. */
  come = () => {
    this.isInView = true;
    void this.load();
  };

  leave = () => {
    this.isInView = false;
  };

  /** Listens to changes of the cards and of the customer. Returns a function that stops it. */
  follow(user: Pick<User, 'onCustomerChange'>) {
    if (this.tab === tabs.waiting) this.seeWaiting();
    const { events } = AppEvents.getInstance();
    const following = events.on(eventNames.refreshMyGiftCards, ({ toastType = 0 }) => {
      const change = changes[toastType];
      if (change) {
        this.news = change.news;
        this.choose(change.tab);
      }
      if (this.isInView) void this.load();
    });
    const stop = user.onCustomerChange(this.answer.restart);
    return () => {
      following.remove();
      stop();
      this.answer.forget();
      this.isInView = false;
    };
  }

  load = async () => {
    const cards = await this.answer.load();
    if (!cards || !this.isInView) return;
    if (this.news) tell(wordsOf(this.news, cards), 3000);
    this.news = undefined;
    done.add(this.wish);
    this.hideNews();
  };

  choose = action((tab: Tab) => {
    const hasOpened = tab !== this.tab;
    this.tab = tab;
    if (hasOpened && tab === tabs.waiting) this.seeWaiting();
  });

  @computed get hasNews() {
    return this.tab !== tabs.waiting && !!this.answer.data?.hasNews;
  }

  /** Opening the inactive cards clears their notification dot. */
  private seeWaiting() {
    void postCancelRedPoint('INACTIVE-TAB');
    this.hideNews();
  }

  private hideNews = action(() => {
    const { data } = this.answer;
    if (this.tab === tabs.waiting && data?.hasNews) this.answer.data = { ...data, hasNews: false };
  });
}
