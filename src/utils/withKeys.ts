/** Adds keys to records that have no id. A counter tells identical records apart. */
export function withKeys<T extends object>(records: readonly T[]): (T & { key: string })[] {
  const seen = new Map<string, number>();
  return records.map((record) => {
    const look = JSON.stringify(record);
    const place = seen.get(look) ?? 0;
    seen.set(look, place + 1);
    return { ...record, key: `${look},${place}` };
  });
}
