import '#/app/session';
import { everyPage } from '#/testing/everyPage';
import { standIn } from '#/testing/setup';
import { answersTo, errors, settle, visit } from '#/testing/visits';

jest.mock('#/platform/PdfView', () => ({ PdfView: () => null }));

function fieldsIn(answer: unknown): string[] {
  const names = new Set<string>();
  JSON.stringify(answer, (name, part) => {
    // Entries of lists have numbers.
    if (Number.isNaN(Number(name))) names.add(name);
    return part;
  });
  return [...names];
}

/** The same answer, where the server has nothing to say of one field. */
const without = (field: string | undefined, answer: unknown): unknown =>
  JSON.parse(JSON.stringify(answer), (name, part) => (name === field ? null : part));

test.each(everyPage)('$path says what it knows where a field is missing', async (page) => {
  const known = { ...(await settle()), ...page.params };
  const { switches } = standIn();
  const usual = await answersTo(page.path, known);
  const answers = [...usual].map(([path, data]) => ({ path, data, fields: fieldsIn(data) }));
  const faults: string[] = [];
  // One of each call at a time.
  const most = Math.max(0, ...answers.map(({ fields }) => fields.length));
  for (let place = 0; place < most; place += 1) {
    switches.reset();
    const missing = answers.filter(({ fields }) => place < fields.length);
    for (const { path, data, fields } of missing) {
      const answer = { data: without(fields[place], data), times: Number.POSITIVE_INFINITY };
      switches.answer({ path, code: 0, ...answer });
    }
    const texts = await visit(page.path, known);
    const senseless = texts.filter((text) => /\b(undefined|null|NaN)\b/.test(text));
    const found = [...senseless, ...errors.splice(0).map(({ stack }) => stack?.slice(0, 300))];
    const names = missing.map(({ path, fields }) => `${path} ${fields[place]}`);
    if (found.length) faults.push([...names, ...found].join('\n'));
  }
  expect(faults).toEqual([]);
});
