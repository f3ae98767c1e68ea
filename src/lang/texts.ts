import type pack from '../../assets/lang/zh-CN.json';

type Sections = typeof pack;

export type Section = keyof Sections;
export type TextKey<S extends Section> = keyof Sections[S] | keyof Sections['common'];

/** The texts of a section and the common ones. Undefined until the first texts have loaded. */
export type Texts<S extends Section> = Partial<Record<TextKey<S>, string>>;
