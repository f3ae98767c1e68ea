import type { Language } from '../texts';

export const protocols: Record<string, (language: Language) => unknown> = {};
