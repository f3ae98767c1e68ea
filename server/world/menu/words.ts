import { type Wording, words } from '../../wording';

/** A text in the languages zh-CN, zh-HK, en-US and ja-JP, in this order. */
export type Words = [cn: string, hk: string, en: string, ja: string];

export const say = (texts: Words): Wording => words(...texts);
