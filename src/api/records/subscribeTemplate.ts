import { listFrom, recordOf } from '#/utils/shape';

/** Ids of the messenger's notifications for which a scene may ask permission. */
export interface SubscribeTemplate {
  type: number;
  value: string[];
}

export const subscribeTemplatesIn = listFrom(recordOf<SubscribeTemplate>({ type: 0, value: [''] }));
