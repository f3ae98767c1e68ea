import { action, observableRef } from 'mobx';
import { Text, View } from 'react-native';
import { Navigator } from '../../../../adapter/navigate';
import { track } from '../../../../api/analytics';
import type { UserTheme } from '../../../../api/records/theme';
import { getUserThemesInfo } from '../../../../api/theme';
import { LoginWrapper } from '../../../../components/LoginWrapper';
import { PagedList } from '../../../../components/PagedList';
import { PagedRecords } from '../../../../components/PagedRecords';
import { IEventName } from '../../../../config/analyticsEvents';
import { colors } from '../../../../config/colors';
import { routes } from '../../../../config/routes';
import { url } from '../../../../framework/address';
import { createStyles } from '../../../../framework/units';
import { PlainImage } from '../../../../platform/PlainImage';
import { Tappable } from '../../../../platform/Tappable';
import { Page } from '../../../Page';

const keyOf = ({ themeUrl }: UserTheme) => themeUrl;

/** The covers that the member has, and the one on their card. */
export default class ThemeManagementPage extends Page {
  static override settings = { disableScroll: true };

  @observableRef accessor used: UserTheme | undefined;

  readonly list = new PagedRecords<UserTheme>(async (page, size) => {
    const answer = await getUserThemesInfo({ page, size });
    const { skinPage, skinThemeDetailDtoDefault: used } = answer.data ?? {};
    if (answer.code === 0 && page === 1) this.setUsed(used ?? undefined);
    const records = skinPage?.records ?? [];
    return { ...answer, data: skinPage && { records, pages: skinPage.pages } };
  }, keyOf);

  override componentDidMount() {
    this.setTitle(() => this.texts('theme').theme_cover_management);
    this.onCustomerChange(() => {
      this.setUsed(undefined);
      void this.list.restart();
    });
  }

  override componentDidShow() {
    void this.list.refresh();
  }

  @action private setUsed(used: UserTheme | undefined) {
    this.used = used;
  }

  private cover = (theme: UserTheme) => {
    const { themeUrl, themeName, themeNo } = theme;
    const open = () => {
      Navigator.to(url(routes.themePreview, { name: themeName, themeNo }));
      const skin_admin_type = theme === this.used ? '1' : '2';
      track(IEventName.NEBBIX_SKIN_ADMIN_CLICK, 'Nebbix封面管理入口分类', { skin_admin_type });
    };
    return (
      <Tappable style={styles.cover} onPress={open}>
        <PlainImage uri={themeUrl} style={styles.picture} />
        <Text style={styles.name}>{themeName}</Text>
        <Text style={styles.state}>
          {theme === this.used ? this.texts('theme').theme_being_used : ''}
        </Text>
      </Tappable>
    );
  };

  render() {
    const texts = this.texts('theme');
    const { used, list } = this;
    return (
      <LoginWrapper resMainData={list.obstacle} onReLoad={() => void list.refresh()}>
        <PagedList
          testID="covers"
          list={list}
          style={styles.page}
          ListHeaderComponent={
            <>
              {used && this.cover(used)}
              <Text role="heading" style={styles.title}>
                {texts.theme_my_cover}
              </Text>
            </>
          }
          renderItem={this.cover}
          empty={
            <Tappable
              role="link"
              style={styles.empty}
              onPress={() => Navigator.to(routes.themeList)}
            >
              <Text style={styles.emptyText}>{texts.theme_exchange_star_skin}</Text>
            </Tappable>
          }
          end={<View style={styles.foot} />}
        />
      </LoginWrapper>
    );
  }
}

const styles = createStyles({
  page: { flex: 1, backgroundColor: '#F5F6F7' },
  title: { padding: 16, paddingBottom: 8, fontSize: 14, color: colors.quiet },
  cover: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    marginBottom: 1,
    padding: 16,
    backgroundColor: '#fff',
  },
  picture: { width: 100, height: 96, borderRadius: 8 },
  name: { flex: 1, fontSize: 16, color: colors.ink },
  state: { fontSize: 13, color: colors.link },
  empty: { padding: 32, alignItems: 'center' },
  emptyText: { fontSize: 15, color: colors.link },
  foot: { height: 40 },
});
