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

/** Ids of the messenger's notifications for which a scene may ask permission. */
export interface SubscribeTemplate {
  type: number;
  value: string[];
}
