import { everyPage } from '#/testing/everyPage';
import { standIn } from '#/testing/setup';
import { errors, settle, visit } from '#/testing/visits';

jest.mock('#/platform/PdfView', () => ({ PdfView: () => null }));

/** Entries of `texts` that `others` doesn't contain. Repeated entries count separately. */
function beyond(others: string[], texts: string[]) {
  const left = [...others];
  return texts.filter((text) => {
    const place = left.indexOf(text);
    if (place >= 0) left.splice(place, 1);
    return place < 0;
  });
}

test.each(everyPage)('$path shows the same if the server leaves out empty fields', async (page) => {
  const { path } = page;
  const known = await settle(page);
  const { switches } = standIn();
  // The first visit may change what later ones show.
  await visit(path, known);
  const before = await visit(path, known);
  switches.isSparse = true;
  const sparse = await visit(path, known);
  switches.isSparse = false;
  const after = await visit(path, known);
  // Some texts change by themselves between visits.
  const moving = beyond(after, before);
  const lost = beyond(moving, beyond(sparse, before));
  const added = beyond(beyond(before, after), beyond(before, sparse));
  expect({ lost, added, errors }).toEqual({ lost: [], added: [], errors: [] });
});
