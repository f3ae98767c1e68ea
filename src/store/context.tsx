import { createContext, useContext } from 'react';
import { LangStore } from '#/lang/langStore';
import type { Section, Texts } from '#/lang/texts';
import { type Stores, stores } from './registry';

const StoresContext = createContext(stores);
export const StoresProvider = StoresContext.Provider;

export const useStores = (): Stores => useContext(StoresContext);

/** The texts of a section in the language of the moment, for a component that is an `observer`. */
export const useLang = <S extends Section>(section: S): Texts<S> =>
  LangStore.getLang(useStores().user.lang, section);

export { useLang as PageTextBinding };
