import { createContext } from 'react';

interface Page {
  /** Whether the page is in view. */
  value: boolean;
  /** Returns how to stop watching. */
  watch: (change: (isInView: boolean) => void) => () => void;
}

/** The page that a component belongs to; undefined above all pages. */
export const PageInView = createContext<Page | undefined>(undefined);
