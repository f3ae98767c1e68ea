import { colors } from '#/config/colors';
import { LangStore } from '#/lang/langStore';
import type { Texts } from '#/lang/texts';

const texts = () => LangStore.getLang('', 'code');

export type Key = keyof Texts<'code'>;
/** Asked for when it is drawn, so that it follows the language. */
export type TextOf = () => string;

export const text =
  (key: Key): TextOf =>
  () =>
    texts()[key] ?? '';

export const filled =
  (key: Key, values: () => Record<string, unknown>): TextOf =>
  () =>
    LangStore.templateFn(texts()[key], values);

/** The whole text in gold. */
export const golden =
  (key: Key): TextOf =>
  () =>
    `<#>${JSON.stringify({ fc: colors.gold })}=>${texts()[key] ?? ''}`;
