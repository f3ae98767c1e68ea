import { recordOf } from '#/utils/shape';
import { detailFrom } from './detail';

test.each([
  [{ name: 'Cake' }, { no: 'A1', name: 'Cake' }],
  [
    { no: '', name: 'Cake' },
    { no: 'A1', name: 'Cake' },
  ],
  [{ no: 'B2' }, { no: 'B2', name: '' }],
  [{}, undefined],
  [null, undefined],
  [[{ name: 'Cake' }], undefined],
])('a record asked for by its number: %j', (sent, read) => {
  expect(detailFrom(recordOf({ no: '', name: '' }), { no: 'A1' })(sent)).toEqual(read);
});
