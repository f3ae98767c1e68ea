import { LangStore } from '#/lang/langStore';
import type { Stores } from '#/store/registry';

/** What the parts of the room know of their page. */
export interface RoomPage {
  readonly stores: Stores;
  isInView: () => boolean;
  /** As the page's own: whether an answer is still waited for. */
  awaits: (name: string) => () => boolean;
  after: (ms: number, run: () => void) => void;
}

export const partyTexts = ({ stores }: RoomPage) => LangStore.getLang(stores.user.lang, 'party');
export const indexTexts = ({ stores }: RoomPage) => LangStore.getLang(stores.user.lang, 'index');
