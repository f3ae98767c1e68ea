import { listFrom, listOf, oneOf, recordOf, type Shape, text } from '#/utils/shape';

export interface FaqDocument {
  title: string;
  data: FaqGroup[];
}

export interface FaqGroup {
  title: string;
  list: FaqQuestion[];
}

export interface FaqQuestion {
  question: string;
  answer: FaqAnswer;
}

export type FaqAnswer =
  | { type: 'text'; content: string }
  | { type: 'point'; content: string[] }
  | { type: 'table'; content: FaqTable }
  | { type: 'other'; content?: undefined };

interface FaqTable {
  table: FaqCell[][];
  label: string;
}

export interface FaqCell {
  class: 'th' | 'td';
  val: string;
}

const answerOf = <Type extends string, Content extends object | string>(
  type: Type,
  content: Shape<Content>,
) =>
  recordOf<{ type: Type; content: Content }>({ type: oneOf([type]), content }, 'type', 'content');

const textIn = answerOf('text', text);
const pointsIn = answerOf('point', listOf(text));
const tableIn = answerOf(
  'table',
  recordOf<FaqTable>({ table: [[recordOf<FaqCell>({ class: 'td', val: '' })]], label: '' }),
);
const known: unknown[] = ['text', 'point', 'table'];
/** Of a type that only later versions of the app can show. */
const otherIn = recordOf<{ type: 'other' }>(
  { type: (sent) => (known.includes(sent) ? undefined : 'other') },
  'type',
);
const answerIn: Shape<FaqAnswer> = (sent) =>
  textIn(sent) ?? pointsIn(sent) ?? tableIn(sent) ?? otherIn(sent);

/** A question without its answer is left out. */
const questionIn = recordOf<FaqQuestion>({ question: '', answer: answerIn }, 'question', 'answer');

export const faqIn = recordOf<FaqDocument>(
  { title: '', data: listFrom(recordOf<FaqGroup>({ title: '', list: [questionIn] })) },
  'data',
);
