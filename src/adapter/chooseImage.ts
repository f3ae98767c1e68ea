import { type ChosenPictures, chooseImage } from '#/platform/pictures';

const pick = (order: string[], wanted: string[]) => order.filter((item) => wanted.includes(item));

/** Null when the customer cancels or the picker fails. */
export async function getChooseImage({
  count = 3,
  sizeType = ['original', 'compressed'],
  sourceType = ['album', 'camera'],
} = {}): Promise<ChosenPictures | null> {
  try {
    return await chooseImage({
      count,
      sizeType: pick(['original', 'compressed'], sizeType),
      sourceType: pick(['album', 'camera'], sourceType),
    });
  } catch {
    return null;
  }
}
