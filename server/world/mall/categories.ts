import type { MallCategoryDetail } from '#/api/records/mall';
import type { Call } from '../../routes';
import { say as wording } from '../menu/words';
import { categories } from './catalogue';

/** Finds a category with its sections, or a single section. */
export function categoryOf(
  id: number,
  { say, cdn }: Pick<Call, 'say'> & { cdn: string },
): MallCategoryDetail | undefined {
  const category = categories.find(
    (one) => one.id === id || one.sections?.some((section) => section.id === id),
  );
  if (!category) return undefined;
  const picture = `${cdn}/img/mall/category-${category.id}.png`;
  const record = (part: Pick<typeof category, 'id' | 'name'>, children: MallCategoryDetail[]) => ({
    id: part.id,
    category: say(wording(part.name)),
    categoryImgUrl: picture,
    imgUrl: picture,
    childrenCategory: children,
  });
  const sections = category.sections ?? [];
  if (category.id === id)
    return record(
      category,
      sections.map((section) => record(section, [])),
    );
  return sections.filter((section) => section.id === id).map((section) => record(section, []))[0];
}
