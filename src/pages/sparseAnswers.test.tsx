import { Dimensions } from 'react-native';
import { everyPage } from '#/testing/everyPage';
import { misfits } from '#/testing/phoneLayout';
import { standIn } from '#/testing/setup';
import { errors, settle, visit } from '#/testing/visits';

jest.mock('#/platform/PdfView', () => ({ PdfView: () => null }));

const phone = { width: 375, height: 812, scale: 3, fontScale: 1 };
Dimensions.set({ window: phone, screen: phone });

/** Entries of `texts` that `others` doesn't contain. Repeated entries count separately. */
function beyond(others: string[], texts: string[]) {
  const left = [...others];
  return texts.filter((text) => {
    const place = left.indexOf(text);
    if (place >= 0) left.splice(place, 1);
    return place < 0;
  });
}

test.each(everyPage)('$path fits phones, and shows the same without empty fields', async (page) => {
  const { path } = page;
  const known = await settle(page);
  const { switches } = standIn();
  // The first visit may change what later ones show.
  let unfit: string[] = [];
  await visit(path, known, async () => {
    unfit = await misfits();
  });
  const before = await visit(path, known);
  switches.isSparse = true;
  const sparse = await visit(path, known);
  switches.isSparse = false;
  const after = await visit(path, known);
  // Some texts change by themselves between visits.
  const moving = beyond(after, before);
  const lost = beyond(moving, beyond(sparse, before));
  const added = beyond(beyond(before, after), beyond(before, sparse));
  expect({ unfit, lost, added, errors }).toEqual({ unfit: [], lost: [], added: [], errors: [] });
});
