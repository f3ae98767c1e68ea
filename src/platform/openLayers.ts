import { pageInView } from './overlay';

/** An open sheet or dialog. */
export interface OpenLayer {
  id: string;
  /** Key of the page below the layer. */
  page?: string;
  /** Called when the customer goes back. Without it, going back leaves the page below. */
  close?: () => void;
}

let layers: readonly OpenLayer[] = [];
const watchers = new Set<() => void>();
/** Part of each layer's id. Browsers remember the ids over a reload, so they must not repeat. */
const start = Date.now();
let last = 0;

/** Open layers, the lowest one first. */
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

/** Adds a layer above the others. Returns a function that removes it. */
export function openLayer(close?: () => void) {
  last += 1;
  const layer = { id: `layer ${start}.${last}`, page: pageInView(), close };
  change([...layers, layer]);
  return () => change(layers.filter((other) => other !== layer));
}
