/** Returns the value, converted where needed, or undefined if it can't be used. */
export type Shape<T> = (stored: unknown) => T | undefined;

// What the app has stored itself

/** Names all required fields, so that a record of an earlier version can't lack one unnoticed. */
type Example<T> = T extends object ? { [Field in keyof T]: Example<T[Field]> } : T;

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
 * Accepts only data of exactly the example's types, for data that the app has written itself. A
 * record needs at least the example's fields; each entry of a list must be like the example's first
 * entry.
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

/** Rejects numbers too big to be exact. Ids that long are read with `text`. */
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

/** Changes nothing, for data that the app passes on or has written itself. */
export const asIs: Shape<never> = (value) => value as never;

/** Accepts only the known values. */
export const oneOf =
  <T extends string>(known: readonly T[]): Shape<T> =>
  (sent) =>
    known.find((value) => value === sent);

const scalars: Record<string, Shape<unknown>> = { string: text, number, boolean: flag };

/** A default value, whose type tells how to read the field, or a `Shape`. */
type Reading<T> =
  | Shape<T>
  | (T extends readonly (infer Entry)[]
      ? [Reading<Entry>] | []
      : T extends object
        ? Readings<T>
        : T);
/** Names optional fields, too, or they would stay as they were sent. */
export type Readings<T> = {
  [Field in keyof T]-?: Reading<NonNullable<T[Field]>> | Shape<T[Field]>;
};

const same = (sent: unknown) => sent ?? undefined;

export const isRecord = (sent: unknown): sent is object =>
  typeof sent === 'object' && !!sent && !Array.isArray(sent);

interface Field {
  name: string;
  read: Shape<unknown>;
  fallback: () => unknown;
}

/** Prepares each field once, because menus have thousands of records. */
function fieldOf([name, reading]: [string, unknown]): Field {
  const read = readerOf(reading);
  if (typeof reading === 'function') return { name, read, fallback: () => undefined };
  if (Array.isArray(reading)) return { name, read, fallback: () => [] };
  return { name, read, fallback: isRecord(reading) ? () => read({}) : () => reading };
}

function readerOf(reading: unknown): Shape<unknown> {
  if (typeof reading === 'function') return reading as Shape<unknown>;
  if (Array.isArray(reading)) return listOf(reading.length ? readerOf(reading[0]) : same);
  if (!isRecord(reading)) return scalars[typeof reading] ?? same;
  const fields = Object.entries(reading).map(fieldOf);
  return (sent) => {
    if (!isRecord(sent)) return undefined;
    const record: Record<string, unknown> = { ...sent };
    for (const { name, read, fallback } of fields) {
      const given = record[name];
      const found = read(given);
      const value = found === undefined ? fallback() : found;
      // What is missing stays so, and doesn't replace anything where records are merged.
      if (value !== given) record[name] = value;
    }
    return record;
  };
}

/**
 * Reads a record from the server: `recordOf<Shop>({ id: 0, name: '', tags: [''] }, 'id')`. Missing
 * and unusable fields get the example's value, or undefined where the example has a `Shape`. Inner
 * lists lose only their unusable entries. A record without one of its keys is rejected. Fields that
 * aren't in the type are kept as sent.
 */
export const recordOf = <T extends object>(
  example: Readings<T>,
  ...keys: (keyof Readings<T>)[]
): Shape<T> => {
  // Keys get no default, so that a record without them is rejected.
  const keyReaders = Object.fromEntries(keys.map((key) => [key, readerOf(example[key])]));
  const read = readerOf({ ...example, ...keyReaders }) as Shape<T>;
  return (sent) => {
    const record = read(sent);
    const isNamed = keys.every((key) => record?.[key] !== undefined && record[key] !== '');
    return isNamed ? record : undefined;
  };
};

export const orNull =
  <T>(shape: Shape<T>): Shape<T | null> =>
  (stored) =>
    shape(stored) ?? null;

/** Reads a missing record as an empty one, so that all its fields get their defaults. */
export const orEmpty =
  <T>(record: Shape<T>): Shape<T> =>
  (sent) =>
    record(sent ?? {});

/** For actions that have succeeded whatever their response contains. */
export const inAnyCase =
  <T>(record: Shape<T>): Shape<T> =>
  (sent) =>
    record(sent) ?? record({});

type Fields<T> = { [Name in keyof T]-?: Shape<NonNullable<T[Name]>> };

/** Keeps only the given fields, and of those only the usable ones. */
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

/** Reads a record whose names aren't known. Drops fields that can't be used. */
export const mapOf =
  <T>(field: Shape<T>): Shape<Record<string, T>> =>
  (sent) =>
    isRecord(sent)
      ? Object.fromEntries(
          Object.entries(sent).flatMap(([name, value]) => {
            const read = field(value);
            return read === undefined ? [] : [[name, read]];
          }),
        )
      : undefined;

/** Drops list entries that can't be used. */
export const listOf =
  <T>(entry: Shape<T>): Shape<T[]> =>
  (stored) =>
    Array.isArray(stored)
      ? stored.map((value) => entry(value)).filter((value) => value !== undefined)
      : undefined;

/** Like `listOf`, but a list without a usable entry is rejected. */
export const filledListOf =
  <T>(entry: Shape<T>): Shape<T[]> =>
  (stored) => {
    const list = listOf(entry)(stored);
    return list?.length ? list : undefined;
  };

/** Reads a list from the server: missing means empty, without a usable entry undefined. */
export const listFrom =
  <T>(entry: Shape<T>): Shape<T[]> =>
  (sent) => {
    const list = listOf(entry)(sent ?? []);
    const isMistaken = list?.length === 0 && (sent as unknown[] | undefined)?.length;
    return isMistaken ? undefined : list;
  };

/** Parses a stored JSON text; undefined if it is invalid. */
export function parse<T>(text: string, shape: Shape<T>): T | undefined {
  try {
    return shape(JSON.parse(text));
  } catch {
    return undefined;
  }
}
