import { pageInView } from './overlay';

/** A sheet or a box that is open. */
export interface OpenLayer {
  id: string;
  /** The page that it lies over. */
  page?: string;
  /** What a step back does. Without it, the step belongs to the page below. */
  close?: () => void;
}

let layers: readonly OpenLayer[] = [];
const watchers = new Set<() => void>();
/** A browser remembers them over a reload: none of the next start may have the same name. */
const start = Date.now();
let last = 0;

/** The lowest one first. */
export const openLayers = () => layers;

export const isPageCovered = () => layers.some(({ page }) => page === pageInView());

export function onLayersChange(watcher: () => void) {
  watchers.add(watcher);
  return () => void watchers.delete(watcher);
}

function change(next: readonly OpenLayer[]) {
  layers = next;
  for (const watch of watchers) watch();
}

/** Puts a layer on top of the others, and answers how to take it away. */
export function openLayer(close?: () => void) {
  last += 1;
  const layer = { id: `layer ${start}.${last}`, page: pageInView(), close };
  change([...layers, layer]);
  return () => change(layers.filter((other) => other !== layer));
}
