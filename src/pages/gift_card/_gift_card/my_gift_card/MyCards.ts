import { action, computed, observable } from 'mobx';
import { AppEvents } from '#/adapter/appEvents';
import { tell } from '#/adapter/feedback';
import { postCancelRedPoint } from '#/api/giftCard';
import { askForOwnCards, type OwnCards, ownCardsIn } from '#/components/giftCard/ownCards';
import { eventNames } from '#/config/names';
import type { RouteParams } from '#/config/routes';
import { Answer } from '#/kit/Answer';
import { LangStore } from '#/lang/langStore';
import type { User } from '#/store/user';

export const tabs = { usable: 0, waiting: 1 } as const;
type Tab = (typeof tabs)[keyof typeof tabs];

/** What the customer is told once their cards are there. */
type News = 'active' | 'bought' | 'added';

/** So many cards pay at most. */
const most = 15;

function wordsOf(news: News, { usable }: OwnCards) {
  const texts = LangStore.getLang('', 'vopp');
  if (news === 'bought') return texts.vopp_card_active_none;
  if (news === 'added') return texts.vopp_card_exchange_succ;
  if (usable.length >= most) return texts.vopp_card_active_eq15;
  return usable.length === most - 1 ? texts.vopp_card_active_eq14 : texts.vopp_card_active_less14;
}

/** Where the customer looks after a change, and what they hear of it; other changes speak for themselves. */
const changes: Record<number, { tab: Tab; news: News }> = {
  1: { tab: tabs.usable, news: 'active' },
  2: { tab: tabs.waiting, news: 'bought' },
  3: { tab: tabs.usable, news: 'added' },
};

type Wish = RouteParams['/pages/gift_card/my_gift_card/index'];

/** In the shop the cards go and come with their tab; what its address asks for is done once. */
const done = new WeakSet<Wish>();

/** The customer's own cards, and which of them are in view. */
export class MyCards {
  readonly answer = new Answer(askForOwnCards, ownCardsIn);
  @observable accessor tab: Tab = tabs.usable;
  private news?: News;
  private isInView = false;

  /** `isForeign`: a link from outside wishes it, which knows of no news. */
  constructor(
    private readonly wish: Wish,
    isForeign = false,
  ) {
    if (done.has(wish)) return;
    if (wish.acceptTab === '1') this.tab = tabs.waiting;
    if (isForeign) return;
    if (wish.acceptSuccess === '1') this.news = 'active';
    if (wish.exchange === '1') this.news = 'added';
  }

  /** A card may have been spent, given or taken meanwhile. */
  come = () => {
    this.isInView = true;
    void this.load();
  };

  leave = () => {
    this.isInView = false;
  };

  /** Hears of changes, and of the next customer, until the function that it answers is called. */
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

  /** Whoever opens the cards that wait sees the new one among them. */
  private seeWaiting() {
    void postCancelRedPoint('INACTIVE-TAB');
    this.hideNews();
  }

  private hideNews = action(() => {
    const { data } = this.answer;
    if (this.tab === tabs.waiting && data?.hasNews) this.answer.data = { ...data, hasNews: false };
  });
}
