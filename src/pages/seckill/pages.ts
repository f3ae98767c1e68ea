import type { Pages } from '../family';

export const pages: Pages = {};
