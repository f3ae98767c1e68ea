import type { TextStyle } from 'react-native';
import { parseStyles } from '#/components/richText/richHtml';
import { secure } from '#/config/settings';
import { parse } from '#/utils/shape';

/** Allowed content of a description. Everything else is dropped. */
export type RichNode =
  | { kind: 'text'; text: string; style: TextStyle }
  | { kind: 'picture'; src: string; width?: number }
  | { kind: 'words' | 'block'; style: TextStyle; children: RichNode[] };

/** Content that is nested more deeply is dropped. */
const deepest = 20;

const colour = /^(#[\da-f]{3,8}|[a-z]{3,20}|rgba?\([\d\s.,%]{5,30}\))$/i;
const oneOf =
  <T extends string>(...values: T[]) =>
  (value: string) =>
    values.find((known) => known === value);
const between = (least: number, most: number) => (value: string) => {
  const size = /^\d{1,4}(\.\d+)?(px)?$/.test(value) ? Number.parseFloat(value) : Number.NaN;
  return size >= least && size <= most ? size : undefined;
};
const colourIn = (value: string) => (colour.test(value) ? value : undefined);

const readers = {
  color: colourIn,
  backgroundColor: colourIn,
  fontSize: between(10, 32),
  fontWeight: oneOf('bold', 'normal', '400', '500', '600', '700'),
  fontStyle: oneOf('italic', 'normal'),
  textAlign: oneOf('left', 'center', 'right'),
} satisfies { [Name in keyof TextStyle]: (value: string) => TextStyle[Name] };

function styleIn(css: unknown): TextStyle {
  const given = typeof css === 'string' ? parseStyles(css) : {};
  const known = Object.entries(readers).flatMap(([name, read]) => {
    const value = Object.hasOwn(given, name) ? read(String(given[name]).toLowerCase()) : undefined;
    return value === undefined ? [] : [[name, value]];
  });
  const style: TextStyle = Object.fromEntries(known);
  return style.fontSize ? { ...style, lineHeight: style.fontSize * 1.5 } : style;
}

/** Inline elements. Every other element starts a new line. */
const inLine: Record<string, TextStyle> = {
  span: {},
  a: {},
  b: { fontWeight: 'bold' },
  strong: { fontWeight: 'bold' },
  i: { fontStyle: 'italic' },
  em: { fontStyle: 'italic' },
};
/** Elements whose text isn't meant for readers. */
const mute = ['script', 'style', 'iframe', 'object', 'template'];

const record = (value: unknown) =>
  (value && typeof value === 'object' ? value : {}) as Record<string, unknown>;

function nodeOf(sent: unknown, depth: number): RichNode[] {
  const { type, text, name, attrs, children } = record(sent);
  if (type === 'text') {
    return typeof text === 'string' && text ? [{ kind: 'text', text, style: {} }] : [];
  }
  const tag = String(name ?? '').toLowerCase();
  if (tag === 'br') return [{ kind: 'text', text: '\n', style: {} }];
  const { src, width, style } = record(attrs);
  if (tag === 'img') {
    const address = typeof src === 'string' ? secure(src) : '';
    if (!/^https?:\/\/[^/]/i.test(address)) return [];
    return [{ kind: 'picture', src: address, width: between(1, 2000)(String(width)) }];
  }
  if (mute.includes(tag)) return [];
  const inside = nodesOf(children, depth + 1);
  const own = Object.hasOwn(inLine, tag) ? inLine[tag] : undefined;
  const isWords = own && inside.every(({ kind }) => kind === 'text' || kind === 'words');
  const kind = isWords ? 'words' : 'block';
  return inside.length ? [{ kind, style: { ...own, ...styleIn(style) }, children: inside }] : [];
}

const nodesOf = (sent: unknown, depth: number): RichNode[] =>
  Array.isArray(sent) && depth < deepest ? sent.flatMap((node) => nodeOf(node, depth)) : [];

/** Parses a description; empty if the JSON is invalid. */
export const richNodes = (json = '') => parse(json, (sent) => nodesOf(sent, 0)) ?? [];
