export interface FaqDocument {
  title: string;
  data?: FaqGroup[];
}

export interface FaqGroup {
  title?: string;
  list?: FaqQuestion[];
}

export interface FaqQuestion {
  question: string;
  answer: FaqAnswer;
}

export type FaqAnswer =
  | { type: 'text'; content?: string }
  | { type: 'point'; content?: string[] }
  | { type: 'table'; content?: { table?: FaqCell[][]; label?: string } };

export interface FaqCell {
  class: 'th' | 'td';
  val: string;
}
