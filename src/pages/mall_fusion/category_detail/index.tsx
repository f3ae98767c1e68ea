/*
 * Shows the goods of one category, named by the categoryId in the address, under a banner and
 * tabs. The category is requested when the page mounts, and its answer supplies the tabs for
 * GoodsList, which calls back through onReady. The screen counts as loading until the category
 * arrives or meets an obstacle, and after an arrival until that callback.
 */
import { action, observable } from 'mobx';
import { getMallCategoryDetail } from '#/api/mall';
import type { MallCategoryDetail } from '#/api/records/mall';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { createStyles } from '#/framework/units';
import { Page } from '#/pages/Page';
import { PlainImage } from '#/platform/PlainImage';
import { AnsweredByStore } from '../_goods/AnsweredByStore';
import { MallScreen, shareDataOf } from '../_goods/MallScreen';
import { GoodsList } from '../_lists/GoodsList';
import { GoodsSkeleton } from '../_lists/GoodsSkeleton';
import type { MallCategoryTab } from '../_lists/MallFusionCategoryTabs';

/** Tabs for the category and its sections, followed by the sections of the last one. */
function tabsOf(category: MallCategoryDetail): MallCategoryTab[] {
  const sections = category.childrenCategory;
  // The last section enters through its own tabsOf call, so it appears once, right before its
  // sections. Sections A and B, with C and D inside B, give the category, A, B, C, D. The
  // recursion follows the last section down until one has no sections.
  const last = sections.at(-1);
  return [category, ...sections.slice(0, -1), ...(last ? tabsOf(last) : [])];
}

/** The goods of a category, with tabs for its sections. */
export default class MallFusionCategoryDetailPage extends Page<{
  categoryId?: string;
  name?: string;
}> {
  static override settings = {
    navigationStyle: 'custom' as const,
    disableScroll: true,
    backgroundColor: colors.ground,
  };

  /**
   * The address carries text, so it is converted here; without a categoryId the id is 0.
   */
  private readonly id = Number(this.params.categoryId ?? 0);
  private readonly category = this.answerTo(getMallCategoryDetail);
  /** The first request for goods has finished, successfully or not. */
  @observable private accessor isReady = false;
  /**
   * An arrow function keeps its this when GoodsList calls it, and the action lets it change
   * observable state.
   */
  private readonly open = action(() => {
    this.isReady = true;
  });

  private get title() {
    // A name from the address shows before the category arrives and still wins afterwards; an
    // empty one is skipped as well.
    return this.params.name || this.category.data?.category || '';
  }

  override componentDidMount() {
    this.setTitle(() => this.title);
    void this.category.load({ id: this.id });
  }

  render() {
    const { title, category } = this;
    const { categoryId } = this.params;
    // The shared address carries the id without the name, so a page opened from it takes its title
    // from the category.
    const path = url(routes.mallFusionCategoryDetail, { categoryId });
    return (
      <MallScreen
        title={title}
        rnShareData={shareDataOf(title, path)}
        loading={category.data ? !this.isReady : !category.obstacle}
      >
        <AnsweredByStore answer={category} loginForce skeleton={<GoodsSkeleton hasBanner />}>
          {(found) => (
            <GoodsList
              tabs={tabsOf({ ...found, id: this.id, category: found.category || title })}
              onReady={this.open}
              header={(menu) => (
                <>
                  <PlainImage uri={found.categoryImgUrl} style={styles.banner} />
                  {menu}
                </>
              )}
            />
          )}
        </AnsweredByStore>
      </MallScreen>
    );
  }
}

const styles = createStyles({ banner: { width: '100%', height: 250 } });
