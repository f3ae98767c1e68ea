import { action, computed, observable, observableRef, runInAction } from 'mobx';
import { tell } from '#/adapter/feedback';
import type { ApiResponse } from '#/api/client';
import {
  checkJoinPartyActivity,
  clickPartyActivity,
  clickPartyActivityNotice,
  getPartyActivityNotice,
  getPartyActivityText,
  getPartyActivityTheme,
} from '#/api/party';
import type { PartyActivityTheme, PartyDrawAnswer, PartyDrawResult } from '#/api/records/party';
import { SubscribeMessage } from '#/api/subscribeMessage';
import { colors } from '#/config/colors';
import type { Answer } from '#/kit/Answer';
import type { Texts } from '#/lang/texts';
import { partyTexts } from '#/texts/party';
import { oneByOne } from '#/utils/asyncUtil';
import { parse, recordOf } from '#/utils/shape';

export enum PartyDrawStage {
  Locked = 1,
  Ready,
  Drawn,
}

export interface ActivityButtonColors {
  content: string;
  frame: string;
  padding: string;
}

/** What the page provides to the draw. */
interface DrawPage {
  answerTo: (ask: () => Promise<ApiResponse<PartyActivityTheme>>) => Answer<PartyActivityTheme>;
  awaits: (name: string) => () => boolean;
  ignores: (name: string) => void;
  after: (ms: number, run: () => void) => void;
  asMember: (act: () => Promise<unknown>) => void;
  texts: () => Texts<'party'>;
}

export type DrawWindow = 'result' | 'way' | 'sent';

/** Milliseconds for which the draw is animated. */
export const drawingTime = 2300;
const resultScene = 7;
const separator = '&zv&';

const mainButton = { content: colors.ink, frame: colors.gold, padding: colors.gold };
const minorButton = { content: colors.link, frame: colors.gold, padding: '#fff' };

const colorsIn = (sent = '', usual: ActivityButtonColors) =>
  parse(sent, recordOf<ActivityButtonColors>(usual)) ?? usual;

/** The draw of a paid group order. There is only one, and all members see the same result. */
export class Draw {
  private readonly inTurn = oneByOne();
  /** Colours, pictures and texts of the page, which isn't shown without them. */
  readonly look: Answer<PartyActivityTheme>;
  @observableRef accessor result: PartyDrawResult | undefined;
  @observable private accessor mayDraw = false;
  @observableRef accessor terms: string[] = [];
  @observable accessor isNoticed = false;
  @observable accessor isDrawing = false;
  @observableRef accessor windows: readonly DrawWindow[] = [];
  private isAsking = false;

  constructor(
    private readonly page: DrawPage,
    /** Number of the group order. */
    readonly id: string,
    /** Number of the paid order. */
    private readonly no: string,
  ) {
    this.look = page.answerTo(() => this.ask());
  }

  get theme() {
    return this.look.data;
  }

  get stage() {
    if (this.result) return PartyDrawStage.Drawn;
    return this.mayDraw ? PartyDrawStage.Ready : PartyDrawStage.Locked;
  }

  private get members() {
    return this.result?.spell_users ?? [];
  }

  get winner() {
    return this.members.findLast(({ free }) => free === 1);
  }

  /** The server may leave out `has_free`. A draw with a winner then counts as won. */
  get isWon() {
    return this.result?.has_free ?? !!this.winner;
  }

  get others() {
    return this.members.filter(({ free }) => free !== 1);
  }

  @computed get mainColors() {
    return colorsIn(this.theme?.actMainButtonColor, mainButton);
  }

  @computed get minorColors() {
    return colorsIn(this.theme?.actMinorButtonColor, minorButton);
  }

  private async ask() {
    const isAwaited = this.page.awaits('draw');
    const [look, rights] = await Promise.all([
      getPartyActivityTheme(this.id),
      this.no ? checkJoinPartyActivity(this.no) : undefined,
    ]);
    if (!isAwaited()) return look;
    runInAction(() => {
      if (rights?.code !== 0) return;
      this.result = rights.data?.click_result;
      this.mayDraw = !!rights.data?.allow_click;
    });
    const theme = look.code === 0 ? look.data : undefined;
    if (theme?.actId) void this.loadRule(theme.actId);
    if (theme && this.id) void this.loadNotice();
    return look;
  }

  @action forget() {
    this.page.ignores('click');
    this.isAsking = false;
    this.result = undefined;
    Object.assign(this, { mayDraw: false, isNoticed: false, isDrawing: false, windows: [] });
  }

  private async loadRule(actId: string) {
    const isAwaited = this.page.awaits('rule');
    const { code, data } = await getPartyActivityText({ actId });
    if (code !== 0 || !data || !isAwaited()) return;
    runInAction(() => {
      this.terms = data.terms.split(separator).filter(Boolean);
      if (data.wx_notice_switch !== undefined) this.isNoticed = data.wx_notice_switch === 1;
    });
  }

  /** Opens the windows that this customer hasn't seen yet. */
  private async loadNotice() {
    const isAwaited = this.page.awaits('notice');
    const { code, data } = await getPartyActivityNotice(this.id);
    if (code !== 0 || !data || !isAwaited()) return;
    runInAction(() => {
      this.isNoticed = data.wx_notice_switch === 1;
    });
    if (data.first_notice && this.result) this.open('result');
    if (data.send_notice) this.open('sent');
  }

  @action open = (window: DrawWindow) => {
    this.close(window);
    this.windows = [...this.windows, window];
  };

  @action close = (window: DrawWindow) => {
    this.windows = this.windows.filter((other) => other !== window);
  };

  /** Hides only the animation. The result is still shown later. */
  @action hideDrawing = () => {
    this.isDrawing = false;
  };

  @action private showDrawing() {
    this.isDrawing = true;
  }

  /** Also asks the server if no draw seems possible, as it then gives the reason. */
  start = () => this.page.asMember(() => this.click());

  private async click() {
    if (!this.no) return tell(this.page.texts().party_activity_warn_a);
    if (this.stage === PartyDrawStage.Ready) this.showDrawing();
    if (this.isAsking) return;
    this.isAsking = true;
    const isAwaited = this.page.awaits('click');
    const answer = await clickPartyActivity({ order_no: this.no });
    const result = answer.code === 0 ? answer.data?.click_result : undefined;
    if (!isAwaited()) {
      this.isAsking = false;
      return;
    }
    if (!result) return this.refuse(answer);
    if (this.stage === PartyDrawStage.Locked) this.showDrawing();
    this.page.after(drawingTime, () => isAwaited() && this.show(result));
  }

  private refuse({ message, data, told = data, msg }: ApiResponse<PartyDrawAnswer>) {
    this.isAsking = false;
    this.hideDrawing();
    tell(message || told?.msg || msg);
  }

  @action private show(result: PartyDrawResult) {
    this.isAsking = false;
    this.isDrawing = false;
    this.result = result;
    this.open('result');
  }

  onNotice = () => (this.isNoticed ? this.notice(false) : void this.askForNotice());

  private async askForNotice() {
    const isAwaited = this.page.awaits('subscription');
    const [first = ''] = await SubscribeMessage.getSubscribeIds(resultScene);
    if (!isAwaited()) return;
    SubscribeMessage.requestSubscribeMessage(resultScene, {
      type: 'complete',
      func: (answers) => {
        if (answers[first] === 'accept') this.notice(true);
      },
    });
    if (!this.isNoticed) tell(partyTexts.noNotice);
  }

  @action private notice(isWanted: boolean) {
    this.isNoticed = isWanted;
    const notice = { unique_id: this.id, type: isWanted ? 1 : 0 } as const;
    void this.inTurn(() => clickPartyActivityNotice(notice));
  }
}
