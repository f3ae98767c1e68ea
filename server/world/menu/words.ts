import { type Wording, words } from '../../wording';

/** A text in the order zh-CN, zh-HK, en-US, ja-JP. */
export type Words = [cn: string, hk: string, en: string, ja: string];

export const say = (texts: Words): Wording => words(...texts);
