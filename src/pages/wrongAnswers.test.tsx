import { everyPage } from '#/testing/everyPage';
import { standIn } from '#/testing/setup';
import { answersTo, errors, settle, visit } from '#/testing/visits';

jest.mock('#/platform/PdfView', () => ({ PdfView: () => null }));

/** The same response with some parts replaced, and a null added to each list. */
function altered(value: unknown, change: (part: unknown) => unknown): unknown {
  const changed = change(value);
  if (changed !== value || typeof value !== 'object' || !value) return changed;
  if (Array.isArray(value)) return [null, ...value.map((entry) => altered(entry, change))];
  const fields = Object.entries(value).map(([name, part]) => [name, altered(part, change)]);
  return Object.fromEntries(fields);
}

const wrongsFor = (usual: unknown) => [
  null,
  {},
  [{}],
  'x',
  altered(usual, (part) => (typeof part === 'object' ? part : null)),
  altered(usual, (part) => (typeof part === 'string' ? 7 : typeof part === 'number' ? 'x' : part)),
  altered(usual, (part) => (Array.isArray(part) ? {} : part)),
];

test.each(everyPage)('$path survives wrong responses', async (page) => {
  const { path } = page;
  const known = await settle(page);
  const { switches } = standIn();
  const faults: string[] = [];
  for (const [call, usual] of await answersTo(path, known)) {
    for (const data of wrongsFor(usual)) {
      switches.reset();
      switches.answer({ path: call, code: 0, data, times: Number.POSITIVE_INFINITY });
      await visit(path, known);
      const found = errors.splice(0).map(({ stack }) => stack?.split('\n').slice(0, 4).join('\n'));
      if (found.length)
        faults.push(`${call}: ${JSON.stringify(data).slice(0, 200)}\n${found.join('\n')}`);
    }
  }
  expect(faults).toEqual([]);
});
