import { action, observable } from 'mobx';
import { getCustomPageConfig } from '#/api/mall';
import type { ConfigOf, MallPageModule } from '#/api/records/mallPage';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { PageScroll } from '#/framework/PageScroll';
import { EmptyList } from '#/kit/EmptyList';
import { Page } from '#/pages/Page';
import { goodsTexts } from '#/texts/goods';
import { AnsweredByStore } from '../_goods/AnsweredByStore';
import { MallScreen, shareDataOf } from '../_goods/MallScreen';
import { GoodsList } from '../_lists/GoodsList';
import { GoodsSkeleton } from '../_lists/GoodsSkeleton';
import { MallModules } from '../_modules/MallModules';

/** Settings of the first module of a kind. */
const configOf = <Id extends MallPageModule['id']>(
  id: Id,
  modules: readonly MallPageModule[] = [],
) => modules.find((module) => module.id === id)?.config as ConfigOf<Id> | undefined;

const tabsOf = (modules: readonly MallPageModule[]) =>
  (configOf('topMenuModule', modules)?.data ?? []).map(({ title, linkPage = 0 }) => ({
    id: linkPage,
    category: title,
  }));

/**
 * The query is inserted into the request unchanged, so it must not contain spaces, control
 * characters or "#".
 */
const isSound = (query: string) => !/[\s\p{Cc}#]/u.test(query);

/**
 * A page composed by the marketing team, often with goods of some categories. The link identifies
 * it.
 */
export default class MallFusionProductListPage extends Page<{ queryParam?: string }> {
  static override settings = {
    navigationStyle: 'custom' as const,
    disableScroll: true,
    backgroundColor: colors.ground,
  };

  private readonly composed = this.answerTo(async (query: string) => {
    if (isSound(query)) return getCustomPageConfig({ par: `index=pages/custom/index?${query}` });
    return { code: 404, msg: goodsTexts.noPage };
  });
  /** The first request for goods has finished, successfully or not. */
  @observable private accessor isReady = false;
  private readonly open = action(() => {
    this.isReady = true;
  });

  override componentDidMount() {
    this.setTitle(() => this.title);
    void this.composed.load(this.params.queryParam ?? '');
  }

  private get title() {
    return configOf('pageInfoModule', this.composed.data)?.name ?? '';
  }

  private get shareData() {
    const { data } = this.composed;
    const picture =
      configOf('imageModule', data)?.data?.[0] ?? configOf('posterModule', data)?.data?.[0];
    const { queryParam = '' } = this.params;
    // The messenger passes the parameter on without decoding it.
    const path = `${routes.mallFusionProductList}?queryParam=${queryParam}`;
    return shareDataOf(this.title, path, picture?.src);
  }

  private renderModules(modules: MallPageModule[]) {
    const tabs = tabsOf(modules);
    if (tabs.length) {
      return (
        <GoodsList
          tabs={tabs}
          onReady={this.open}
          header={(menu) => <MallModules modules={modules} more={{ topMenuModule: () => menu }} />}
        />
      );
    }
    return (
      <PageScroll>
        {modules.some(({ id }) => id !== 'pageInfoModule' && id !== 'topMenuModule') ? (
          <MallModules modules={modules} />
        ) : (
          <EmptyList
            picture="/img/mall_fusion/product_default_n.png"
            text={this.texts('mall_fusion').mall_fusion_no_data}
          />
        )}
      </PageScroll>
    );
  }

  private get isLoading() {
    const { data, obstacle } = this.composed;
    return data ? !this.isReady && tabsOf(data).length > 0 : !obstacle;
  }

  render() {
    return (
      <MallScreen title={this.title} rnShareData={this.shareData} loading={this.isLoading}>
        <AnsweredByStore answer={this.composed} skeleton={<GoodsSkeleton />}>
          {(modules) => this.renderModules(modules)}
        </AnsweredByStore>
      </MallScreen>
    );
  }
}
