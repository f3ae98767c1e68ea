import { LangStore } from '#/lang/langStore';
import type { Stores } from '#/store/registry';

/** What the page of a group order provides to its parts. */
export interface RoomPage {
  readonly stores: Stores;
  isInView: () => boolean;
  /** See `Page.awaits`. */
  awaits: (name: string) => () => boolean;
  after: (ms: number, run: () => void) => void;
}

export const partyPack = ({ stores }: RoomPage) => LangStore.getLang(stores.user.lang, 'party');
export const indexPack = ({ stores }: RoomPage) => LangStore.getLang(stores.user.lang, 'index');
