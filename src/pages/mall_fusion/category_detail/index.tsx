import { getMallCategoryDetail } from '#/api/mall';
import type { MallCategoryDetail } from '#/api/records/mall';
import { Answered } from '#/components/Answered';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { createStyles } from '#/framework/units';
import { Page } from '#/pages/Page';
import { PlainImage } from '#/platform/PlainImage';
import { like, listOf } from '#/utils/shape';
import { MallScreen, shareDataOf } from '../_goods/MallScreen';
import { isUnknown, UnknownGoods } from '../_goods/UnknownGoods';
import { GoodsList } from '../_lists/GoodsList';
import { GoodsSkeleton } from '../_lists/GoodsSkeleton';
import type { MallCategoryTab } from '../_lists/MallFusionCategoryTabs';

const categoryIn = like<MallCategoryDetail>({ id: 0, category: '' });
const categoriesIn = listOf(categoryIn);

/** The category itself, then its sections, and below the last one of them its own. */
function tabsOf(category: MallCategoryDetail): MallCategoryTab[] {
  const sections = categoriesIn(category.childrenCategory) ?? [];
  const [last] = sections.slice(-1);
  return [category, ...sections.slice(0, -1), ...(last ? tabsOf(last) : [])];
}

/** The goods of a category, as a whole or by section. */
export default class MallFusionCategoryDetailPage extends Page<{
  categoryId?: string;
  name?: string;
}> {
  static override settings = { navigationStyle: 'custom' as const, disableScroll: true };

  private readonly category = this.answerTo(getMallCategoryDetail, categoryIn);

  private get title() {
    return this.params.name || this.category.data?.category || '';
  }

  override componentDidMount() {
    this.setTitle(() => this.title);
    void this.category.load({ id: Number(this.params.categoryId ?? 0) });
  }

  private renderGoods() {
    return (
      <Answered answer={this.category} loginForce skeleton={<GoodsSkeleton hasBanner />}>
        {(category) => (
          <GoodsList
            tabs={tabsOf(category)}
            header={(menu) => (
              <>
                <PlainImage uri={category.categoryImgUrl} style={styles.banner} />
                {menu}
              </>
            )}
          />
        )}
      </Answered>
    );
  }

  render() {
    const { title } = this;
    const { categoryId } = this.params;
    const path = url(routes.mallFusionCategoryDetail, { categoryId });
    const { obstacle } = this.category;
    return (
      <MallScreen title={title} rnShareData={shareDataOf(title, path)}>
        {isUnknown(obstacle) ? <UnknownGoods answer={obstacle} /> : this.renderGoods()}
      </MallScreen>
    );
  }
}

const styles = createStyles({ banner: { width: '100%', height: 250 } });
