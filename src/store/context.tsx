import { createContext, useContext } from 'react';
import { LangStore } from '#/lang/langStore';
import type { Section, Texts } from '#/lang/texts';
import { windowWidth } from '#/platform/windowWidth';
import { type Stores, stores } from './registry';

const StoresContext = createContext(stores);
export const StoresProvider = StoresContext.Provider;

export function useStores(): Stores {
  // Subscribes to the window width, so that observers redraw with sizes that fit.
  windowWidth();
  return useContext(StoresContext);
}

/** Texts of a section in the current language, for a component that is an `observer`. */
export const useLang = <S extends Section>(section: S): Texts<S> =>
  LangStore.getLang(useStores().user.lang, section);

export { useLang as PageTextBinding };
