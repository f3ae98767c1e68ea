import { recordOf } from '#/utils/shape';
import { pageFrom } from './page';

const page = pageFrom(recordOf<{ id: number }>({ id: 0 }, 'id'));

test.each([
  ['a usual page', { records: [{ id: '1' }], pages: '2' }, { records: [{ id: 1 }], pages: 2 }],
  ['a page with an unusable record', { records: [null, { id: 1 }] }, { records: [{ id: 1 }] }],
  ['a page without a list', { total: 0 }, { records: [], total: 0 }],
  ['no page', undefined, { records: [] }],
  ['a list of something else', { records: [{}] }, undefined],
  ['a text', 'well', undefined],
])('%s is read', (_, sent, read) => {
  expect(page(sent)).toEqual(read);
});
