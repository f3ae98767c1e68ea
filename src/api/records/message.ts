export interface Message {
  id: string;
  title: string;
  content: string;
  /** Shown as it is sent. */
  createdAt: string;
  /** 1: read. */
  tab: 0 | 1;
  /** 1 missions, 2 the paid membership, 3 benefits, 4 coupons; any other leads nowhere. */
  pathGo: number;
}

/** Ids of the messenger's notices that a scene may ask leave for. */
export interface SubscribeTemplate {
  type: number;
  value: string[];
}
