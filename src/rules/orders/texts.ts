import { colors } from '#/config/colors';
import { LangStore } from '#/lang/langStore';
import type { Texts } from '#/lang/texts';

const texts = () => LangStore.getLang('', 'code');

export type Key = keyof Texts<'code'>;
/** A function, because the language can change until the text is drawn. */
export type TextOf = () => string;

export const text =
  (key: Key): TextOf =>
  () =>
    texts()[key] ?? '';

export const filled =
  (key: Key, values: () => Record<string, unknown>): TextOf =>
  () =>
    LangStore.templateFn(texts()[key], values);

/** Marks the whole text as gold. */
export const golden =
  (key: Key): TextOf =>
  () =>
    `<#>${JSON.stringify({ fc: colors.gold })}=>${texts()[key] ?? ''}`;
