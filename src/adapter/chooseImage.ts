import { type ChosenPictures, chooseImage } from '#/platform/pictures';
import { keepingPages } from './leftPage';

const pick = (order: string[], wanted: string[]) => order.filter((item) => wanted.includes(item));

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
    return await keepingPages(() => chooseImage(options));
  } catch {
    return null;
  }
}
