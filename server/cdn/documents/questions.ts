import type { FaqAnswer, FaqCell, FaqDocument, FaqGroup } from '#/api/records/faq';

const cells = (row: string, kind: FaqCell['class']): FaqCell[] =>
  row
    .split('|')
    .slice(1, -1)
    .map((cell) => ({ class: kind, val: cell.trim() }));

/** Reads a list ("- "), a table ("|") or plain text. Text next to a table becomes its label. */
function answer(lines: string[]): FaqAnswer {
  if (lines.every((line) => line.startsWith('- '))) {
    return { type: 'point', content: lines.map((line) => line.slice(2)) };
  }
  const rows = lines.filter((line) => line.startsWith('|'));
  const text = lines.filter((line) => !line.startsWith('|')).join('\n');
  if (!rows.length) return { type: 'text', content: text };
  const table = rows.map((row, index) => cells(row, index ? 'td' : 'th'));
  return { type: 'table', content: { table, label: text } };
}

/** Parses "# title", "## group" and "### question", each question with its answer below it. */
export function questions(written: string): FaqDocument {
  const [title = '', ...groups] = written.trim().split(/\n+## /);
  return {
    title: title.replace('# ', ''),
    data: groups.map((group): FaqGroup => {
      const [name = '', ...list] = group.split(/\n+### /);
      return {
        title: name,
        list: list.map((entry) => {
          const [question = '', ...lines] = entry.split(/\n+/);
          return { question, answer: answer(lines) };
        }),
      };
    }),
  };
}
