/** Answers what was stored, as far as it is sound; undefined where it is something else. */
export type Shape<T> = (stored: unknown) => T | undefined;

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
 * What is of the example's type. A record has at least the fields that the example names; a list holds only what
 * is like the example's first entry.
 */
export const like =
  <T>(example: Example<T>): Shape<T> =>
  (stored) =>
    isLike(stored, example) ? (stored as T) : undefined;

export const text = like<string>('');
export const number = like<number>(0);

type Fields<T> = { [Name in keyof T]-?: Shape<NonNullable<T[Name]>> };

const readFields = (record: object, fields: object) =>
  Object.entries<Shape<unknown>>(fields as never).map(([name, shape]) => [
    name,
    shape(record[name as never]),
  ]);

/** A record with those of its fields that are sound; the others are as if nobody had set them. */
export const fieldsOf =
  <T extends object>(fields: Fields<T>): Shape<T> =>
  (sent) => {
    const record = like<object>({})(sent);
    const read = record && readFields(record, fields);
    return read && Object.fromEntries(read.filter(([, value]) => value !== undefined));
  };

/** The whole record, where only these fields need to be read. */
export const withFields =
  <T extends object>(fields: Partial<Fields<T>>): Shape<T> =>
  (sent) => {
    const record = like<object>({})(sent);
    return record && ({ ...record, ...Object.fromEntries(readFields(record, fields)) } as T);
  };

/** A list without the entries that aren't sound. */
export const listOf =
  <T>(entry: Shape<T>): Shape<T[]> =>
  (stored) =>
    Array.isArray(stored)
      ? stored.map((value) => entry(value)).filter((value) => value !== undefined)
      : undefined;

/** A list as a server sent it; undefined where it holds nothing but something else. */
export function listIn<T>(answer: unknown, entry: Shape<T>): T[] | undefined {
  const sound = listOf(entry)(answer);
  const isMistaken = sound?.length === 0 && (answer as unknown[]).length > 0;
  return isMistaken ? undefined : sound;
}

/** A list as a server sends it, of entries like this one. */
export const listLike =
  <T>(entry: Example<T>): Shape<T[]> =>
  (sent) =>
    listIn(sent, like<T>(entry));

/** What a stored text holds. */
export function parse<T>(text: string, shape: Shape<T>): T | undefined {
  try {
    return shape(JSON.parse(text));
  } catch {
    return undefined;
  }
}
