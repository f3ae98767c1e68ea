import { createElement, type ReactNode } from 'react';
import { LangStore } from './langStore';

/** Missing in old browsers. */
const { Segmenter } = Intl as {
  Segmenter?: new (
    language: string,
    options: { granularity: 'word' },
  ) => { segment: (text: string) => Iterable<{ segment: string }> };
};

/**
 * Whether a line may end between two neighbouring words, at least one of them Japanese. A number stays with what it
 * counts.
 */
const canBreak = (word: string, next: string) =>
  /\p{L}$/u.test(word) &&
  /^[\p{Lo}a-z\d]/iu.test(next) &&
  (/[\p{Lo}\p{Lm}]$/u.test(word) || /^\p{Lo}/u.test(next));

/**
 * A Japanese text for a narrow place. Japanese has no spaces, so browsers would end lines within its words. `<wbr>`
 * marks where a line may end instead, and unlike a special character it doesn't get into the names of buttons.
 * No last line holds a single letter.
 */
export function wholeWords(text: string): ReactNode {
  if (LangStore._lang !== 'ja-JP' || !Segmenter) return text;
  const segments = new Segmenter('ja', { granularity: 'word' }).segment(text);
  const words = Array.from(segments, ({ segment }) => segment);
  const pieces = words.flatMap((word, index) => {
    const isLastLetter = index === words.length - 1 && word.length === 1;
    return !isLastLetter && canBreak(words[index - 1] ?? '', word)
      ? [createElement('wbr', { key: index }), word]
      : word;
  });
  return createElement('span', { style: { wordBreak: 'keep-all' } }, ...pieces);
}
