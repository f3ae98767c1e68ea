import { LogReporter } from './logReporter';

// A value may be private and error messages quote it, so reports contain only its type and size.

export function objToStr(value: unknown, fallback = ''): string {
  try {
    return JSON.stringify(value) ?? fallback;
  } catch {
    const fields = Object.keys(value as object).length;
    void LogReporter.script('No JSON text', 'utils/objToStr', { type: typeof value, fields });
    return fallback;
  }
}

export function strToObj<T = Record<string, unknown>>(text: string, fallback = {} as T): T {
  try {
    return JSON.parse(text);
  } catch {
    const { length } = String(text);
    void LogReporter.script('Not a JSON text', 'utils/objToStr', { type: typeof text, length });
    return fallback;
  }
}
