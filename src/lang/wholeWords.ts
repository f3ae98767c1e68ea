import type { ReactNode } from 'react';
import { LangStore } from './langStore';
import { wordsOf } from './words';

/** Joins the letters of each word, and a number to what it counts, by an invisible character. */
const joinWords = (text: string) =>
  wordsOf(text)
    .map((word) => word.replace(/[\p{Lo}\p{Lm}\d](?=[\p{Lo}\p{Lm}])/gu, '$&\u2060'))
    .join('');

/**
 * A Japanese text for a narrow place, whose lines end between words. Screen readers stumble over the characters that
 * this needs, so only texts with a label of their own (`isLabelled`) are changed.
 */
export const wholeWords = (text: string, isLabelled = false): ReactNode =>
  isLabelled && LangStore._lang === 'ja-JP' ? joinWords(text) : text;
