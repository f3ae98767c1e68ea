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

export const partyPack = ({ stores }: RoomPage) => LangStore.getLang(stores.user.lang, 'party');
export const indexPack = ({ stores }: RoomPage) => LangStore.getLang(stores.user.lang, 'index');
