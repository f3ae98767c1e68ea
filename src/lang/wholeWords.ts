import type { ReactNode } from 'react';
import { LangStore } from './langStore';

/**
 * Where words begin in Japanese names: after particles, where the script changes, and before words that often end a
 * name, as in "ミルクティー". Phones have no `Intl.Segmenter`.
 */
const wordStart =
  /(?<=[がでとなにのはへもやを])(?=[ァ-ヶ一-龠])|(?<=[ぁ-ん]{2}|[一-龠々])(?=[ァ-ヶ])|(?<=[ァ-ヶー])(?=[一-龠]{2}|ティー|ミルク|フルーツ|チーズ|ラテ|ボックス|セット|ケーキ|コーヒー|ドリンク|スイーツ)/u;

/** Joins the letters of each word by an invisible character. */
const joinWords = (text: string) =>
  text
    .split(wordStart)
    .map((word) => word.replace(/[\p{Lo}\p{Lm}](?=[\p{Lo}\p{Lm}])/gu, '$&\u2060'))
    .join('');

/**
 * A Japanese text for a narrow place, whose lines end between words. Screen readers stumble over the characters that
 * this needs, so only texts with a label of their own (`isLabelled`) are changed.
 */
export const wholeWords = (text: string, isLabelled = false): ReactNode =>
  isLabelled && LangStore._lang === 'ja-JP' ? joinWords(text) : text;
