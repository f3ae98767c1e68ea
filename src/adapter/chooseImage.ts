import { type ChosenPictures, chooseImage } from '#/platform/pictures';
import { forgetPages, keepPages } from './leftPages';

const pick = (order: string[], wanted: string[]) => order.filter((item) => wanted.includes(item));

/** Milliseconds for which a customer who is taking a photo expects to find the form again. */
const longest = 60 * 60_000;

/** Null when the customer cancels or the picker fails. */
export async function getChooseImage({
  count = 3,
  sizeType = ['original', 'compressed'],
  sourceType = ['album', 'camera'],
} = {}): Promise<ChosenPictures | null> {
  try {
    const options = {
      count,
      sizeType: pick(['original', 'compressed'], sizeType),
      sourceType: pick(['album', 'camera'], sourceType),
    };
    await keepPages(Date.now() + longest);
    return await chooseImage(options);
  } catch {
    return null;
  } finally {
    forgetPages();
  }
}
