import { type ReactNode, useState, useSyncExternalStore } from 'react';
import { isPageCovered, onLayersChange } from '#/platform/openLayers';

/** A box that comes by itself waits until the customer has closed whatever else lies over the page. */
export function Unasked({ children }: { children: ReactNode }) {
  const isCovered = useSyncExternalStore(onLayersChange, isPageCovered, isPageCovered);
  const [isDue, setIsDue] = useState(!isCovered);
  if (!isCovered && !isDue) setIsDue(true);
  return isDue ? children : null;
}
