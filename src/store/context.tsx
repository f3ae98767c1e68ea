import { createContext, useContext } from 'react';
import { LangStore } from '#/lang/langStore';
import type { Section, Texts } from '#/lang/texts';
import { windowWidth } from '#/platform/windowWidth';
import { type Stores, stores } from './registry';

const StoresContext = createContext(stores);
export const StoresProvider = StoresContext.Provider;

export function useStores(): Stores {
  // An observer without lengths of its own draws others that have some: they follow the window, too.
  windowWidth();
  return useContext(StoresContext);
}

/** The texts of a section in the language of the moment, for a component that is an `observer`. */
export const useLang = <S extends Section>(section: S): Texts<S> =>
  LangStore.getLang(useStores().user.lang, section);

export { useLang as PageTextBinding };
