import type { spareTexts } from './spareTexts';

/** Only the keys are used here. The texts come from the CDN. */
type Sections = typeof spareTexts;

export type Section = keyof Sections;
export type TextKey<S extends Section> = keyof Sections[S] | keyof Sections['common'];

/** The texts of a section and the common ones. Undefined until the first pack has loaded. */
export type Texts<S extends Section> = Partial<Record<TextKey<S>, string>>;
