/** A line of a document: "# title", "> date", "## heading", "- item", or else a paragraph. */
export interface Line {
  kind: 'title' | 'date' | 'heading' | 'item' | 'paragraph';
  text: string;
}

const marks = { '#': 'title', '>': 'date', '##': 'heading', '-': 'item' } as const;

export const read = (written: string): Line[] =>
  written
    .trim()
    .split(/\n+/)
    .map((line) => {
      const [, mark, text] = line.match(/^(##?|>|-) (.*)$/) ?? [];
      if (!mark || !text) return { kind: 'paragraph', text: line };
      return { kind: marks[mark as keyof typeof marks], text };
    });

/** Splits a document before each heading. The first section is the text before them all. */
export function sections(lines: Line[]): Line[][] {
  const starts = lines.flatMap(({ kind }, index) => (kind === 'heading' ? [index] : []));
  return [0, ...starts].map((start, index) => lines.slice(start, starts[index]));
}
