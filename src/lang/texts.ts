import type { spareTexts } from './spareTexts';

/** Every section of the language packs. Only their keys are read here: the texts come from the CDN. */
type Sections = typeof spareTexts;

export type Section = keyof Sections;
export type TextKey<S extends Section> = keyof Sections[S] | keyof Sections['common'];

/** The texts of a section over the common ones; none of them before the first pack has arrived. */
export type Texts<S extends Section> = Partial<Record<TextKey<S>, string>>;
