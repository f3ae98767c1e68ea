import { type ReactNode, useState, useSyncExternalStore } from 'react';
import { isPageCovered, onLayersChange } from '#/platform/openLayers';

/** Delays a dialog that opens by itself until no other layer covers the page. */
export function Unasked({ children }: { children: ReactNode }) {
  const isCovered = useSyncExternalStore(onLayersChange, isPageCovered, isPageCovered);
  const [isDue, setIsDue] = useState(!isCovered);
  if (!isCovered && !isDue) setIsDue(true);
  return isDue ? children : null;
}
