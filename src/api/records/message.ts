import { number, recordOf, type Shape } from '#/utils/shape';
import { pageFrom } from './page';

export interface Message {
  id: string;
  title: string;
  content: string;
  /** Shown as sent. */
  createdAt: string;
  /** 1: read. */
  tab: 0 | 1;
  /** 1 missions, 2 the paid membership, 3 benefits, 4 coupons; others: no link. */
  pathGo: number;
}

export const messagesIn = pageFrom(
  recordOf<Message>({ id: '', title: '', content: '', createdAt: '', tab: 0, pathGo: 0 }, 'id'),
);

/** Number of unread messages. */
export const unreadIn: Shape<number> = (sent) => number(sent ?? 0);
