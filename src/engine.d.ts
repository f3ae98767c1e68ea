/** The phones' engine has all of ES2023's lists but `toSorted`. */
interface List2023<T> {
  findLast<S extends T>(is: (value: T, index: number) => value is S): S | undefined;
  findLast(is: (value: T, index: number) => unknown): T | undefined;
  findLastIndex(is: (value: T, index: number) => unknown): number;
  toReversed(): T[];
  toSpliced(start: number, deleteCount: number, ...items: T[]): T[];
  with(index: number, value: T): T[];
}
interface Array<T> extends List2023<T> {}
interface ReadonlyArray<T> extends List2023<T> {}

/** TypeScript has it only together with parts of `Intl` that the engine lacks. */
interface String {
  matchAll(pattern: RegExp): RegExpStringIterator<RegExpExecArray>;
}
