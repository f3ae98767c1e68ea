import { type Shape, text } from '#/utils/shape';

/** What an order contains, by the server's letters. "goods" are those of the department store. */
const orderKinds = { O: 'drinks', S: 'goods', M: 'both' } as const;
export type OrderLetter = keyof typeof orderKinds;
export type OrderKind = (typeof orderKinds)[OrderLetter];

/** Reads the server's letter, and takes `usual` if there is none. Unknown letters become undefined. */
export const kindOr =
  (usual: OrderKind): Shape<OrderKind> =>
  (sent) =>
    text(sent) === undefined ? usual : orderKinds[sent as OrderLetter];

/** The letters of analytics. */
export const reportedKinds: Record<OrderKind, string> = { drinks: 'a', goods: 'b', both: 'c' };
