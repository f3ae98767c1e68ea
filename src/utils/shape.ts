/** Answers what was stored or sent, as far as it is sound; undefined where it is something else. */
export type Shape<T> = (stored: unknown) => T | undefined;

// What the app has stored itself

type Example<T> = T extends object ? { [Field in keyof T]?: Example<T[Field]> } : T;

function isLike(value: unknown, example: unknown): boolean {
  if (Array.isArray(example)) {
    if (!Array.isArray(value)) return false;
    return example.length === 0 || value.every((entry) => isLike(entry, example[0]));
  }
  if (typeof value !== typeof example) return false;
  if (typeof example !== 'object' || !example) return true;
  return (
    !!value &&
    !Array.isArray(value) &&
    Object.entries(example).every(([field, part]) => isLike(value[field as never], part))
  );
}

/**
 * What is of the example's type, to the letter: for what this app has written. A record has at least the fields that
 * the example names; a list holds only what is like the example's first entry.
 */
export const like =
  <T>(example: Example<T>): Shape<T> =>
  (stored) =>
    isLike(stored, example) ? (stored as T) : undefined;

// What a server has sent: ids and numbers come as numbers or as texts

export const text: Shape<string> = (sent) => {
  if (typeof sent === 'number') return String(sent);
  return typeof sent === 'string' ? sent : undefined;
};

/** An id that is longer than a number can hold is a `text`. */
export const number: Shape<number> = (sent) => {
  const read = typeof sent === 'string' && sent.trim() ? Number(sent) : sent;
  const isExact = typeof read === 'number' && Math.abs(read) <= Number.MAX_SAFE_INTEGER;
  return isExact ? read : undefined;
};

const flags = new Map<unknown, boolean>([
  ['true', true],
  ['1', true],
  ['false', false],
  ['0', false],
]);
export const flag: Shape<boolean> = (sent) =>
  typeof sent === 'boolean' ? sent : flags.get(String(sent));

const scalars: Record<string, Shape<unknown>> = { string: text, number, boolean: flag };

/** What a field is when nothing is said of it, or how it is read. */
type Reading<T> =
  | Shape<T>
  | (T extends readonly (infer Entry)[]
      ? [Reading<Entry>] | []
      : T extends object
        ? Readings<T>
        : T);
export type Readings<T> = { [Field in keyof T]?: Reading<NonNullable<T[Field]>> };

const same = (sent: unknown) => sent ?? undefined;

const isRecord = (sent: unknown): sent is object =>
  typeof sent === 'object' && !!sent && !Array.isArray(sent);

interface Field {
  name: string;
  read: Shape<unknown>;
  /** What it is when nothing can be used. */
  usual: () => unknown;
}

/** Menus have thousands of records: what is told by the example is found out once. */
function fieldOf([name, reading]: [string, unknown]): Field {
  const read = readerOf(reading);
  if (typeof reading === 'function') return { name, read, usual: () => undefined };
  if (Array.isArray(reading)) return { name, read, usual: () => [] };
  return { name, read, usual: isRecord(reading) ? () => read({}) : () => reading };
}

/** Undefined: it can't be used. */
function readerOf(reading: unknown): Shape<unknown> {
  if (typeof reading === 'function') return reading as Shape<unknown>;
  if (Array.isArray(reading)) return listOf(reading.length ? readerOf(reading[0]) : same);
  if (!isRecord(reading)) return scalars[typeof reading] ?? same;
  const fields = Object.entries(reading).map(fieldOf);
  return (sent) => {
    if (!isRecord(sent)) return undefined;
    const record: Record<string, unknown> = { ...sent };
    for (const { name, read, usual } of fields) {
      const found = read(record[name]);
      record[name] = found === undefined ? usual() : found;
    }
    return record;
  };
}

/**
 * Reads a record that a server has sent: `recordOf<Shop>({ id: 0, name: '', tags: [''] }, 'id')`. What it says nothing
 * of is as in the example, and so is what nobody can use; a field that is a `Shape` is then undefined. Of inner lists
 * only the odd entries go. Without its keys it is no record. What the example doesn't name stays as it was sent.
 */
export const recordOf = <T extends object>(
  example: Readings<T>,
  ...keys: (keyof Readings<T>)[]
): Shape<T> => {
  // Nothing takes the place of a key.
  const keyReaders = Object.fromEntries(keys.map((key) => [key, readerOf(example[key])]));
  const read = readerOf({ ...example, ...keyReaders }) as Shape<T>;
  return (sent) => {
    const record = read(sent);
    const isNamed = keys.every((key) => record?.[key] !== undefined && record[key] !== '');
    return isNamed ? record : undefined;
  };
};

type Fields<T> = { [Name in keyof T]-?: Shape<NonNullable<T[Name]>> };

/** A record with those of its fields that are sound, and nothing else; the others are as if nobody had set them. */
export const fieldsOf =
  <T extends object>(fields: Fields<T>): Shape<T> =>
  (sent) =>
    isRecord(sent)
      ? (Object.fromEntries(
          Object.entries<Shape<unknown>>(fields as never)
            .map(([name, read]) => [name, read(sent[name as never])])
            .filter(([, value]) => value !== undefined),
        ) as T)
      : undefined;

/** A list without the entries that aren't sound. */
export const listOf =
  <T>(entry: Shape<T>): Shape<T[]> =>
  (stored) =>
    Array.isArray(stored)
      ? stored.map((value) => entry(value)).filter((value) => value !== undefined)
      : undefined;

/** A list as a server sent it: none is an empty one; undefined where it holds nothing but something else. */
export function listIn<T>(answer: unknown, entry: Shape<T>): T[] | undefined {
  const sound = listOf(entry)(answer ?? []);
  const isMistaken = sound?.length === 0 && (answer as unknown[] | undefined)?.length;
  return isMistaken ? undefined : sound;
}

/** The same as a shape. */
export const listFrom =
  <T>(entry: Shape<T>): Shape<T[]> =>
  (sent) =>
    listIn(sent, entry);

/** What a stored text holds. */
export function parse<T>(text: string, shape: Shape<T>): T | undefined {
  try {
    return shape(JSON.parse(text));
  } catch {
    return undefined;
  }
}
