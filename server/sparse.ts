/** A record's own id, or that of another one. */
const isId = (name: string) => /(^|_)ids?$|Ids?$/.test(name);

/** Says something though it says nothing: what it means is told by its being there. */
const telling = new Set<string>([]);

const saysNothing = (value: unknown) => [null, undefined, '', 0, false].includes(value as null);

/**
 * What a server says that wastes no words: nothing of what is usual, null for a list without entries, and ids as
 * texts. An app that understands this understands the talkative one, too.
 */
export function sparsely(value: unknown, name = ''): unknown {
  if (typeof value === 'number' && isId(name)) return String(value);
  if (typeof value !== 'object' || !value) return value;
  if (Array.isArray(value)) {
    return value.length ? value.map((entry) => sparsely(entry, name)) : null;
  }
  const said = Object.entries(value).filter(
    ([field, part]) => telling.has(field) || !saysNothing(part),
  );
  return Object.fromEntries(said.map(([field, part]) => [field, sparsely(part, field)]));
}
