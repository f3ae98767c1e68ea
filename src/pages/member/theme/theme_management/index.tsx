import { action, observableRef } from 'mobx';
import { Text, View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { track } from '#/api/analytics';
import { readAs } from '#/api/client';
import type { UserTheme } from '#/api/records/theme';
import { getUserThemesInfo } from '#/api/theme';
import { MemberList } from '#/components/MemberList';
import { IEventName } from '#/config/analyticsEvents';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { NoMoreLine } from '#/kit/NoMoreLine';
import { PagedRecords } from '#/kit/PagedRecords';
import { type } from '#/kit/type';
import { Page } from '#/pages/Page';
import { PlainImage } from '#/platform/PlainImage';
import { Tappable } from '#/platform/Tappable';

/** A theme can have several covers, so its number alone isn't unique. */
const keyOf = (theme: UserTheme) => [theme.themeNo, theme.themeUrl, theme.themeName].join(' ');

/** The member's covers and the one in use. */
export default class ThemeManagementPage extends Page {
  static override settings = { disableScroll: true, backgroundColor: '#fff' };

  @observableRef accessor used: UserTheme | undefined;

  readonly list = new PagedRecords<UserTheme>(
    (page, size) =>
      getUserThemesInfo({ page, size }).then(
        readAs(({ skinPage, skinThemeDetailDtoDefault: used }) => {
          if (page > 1) return skinPage;
          this.setUsed(used);
          return { ...skinPage, records: [...(used ? [used] : []), ...skinPage.records] };
        }),
      ),
    keyOf,
  );

  override componentDidMount() {
    this.setTitle(() => this.texts('theme').theme_cover_management);
    this.onCustomerChange(() => this.setUsed(undefined));
  }

  override componentDidShow() {
    void this.list.refresh();
  }

  @action private setUsed(used: UserTheme | undefined) {
    this.used = used;
  }

  /** `skin_admin_type` is "1" for the cover in use and "2" for a cover in the list. */
  private cover = ({ themeUrl, themeName, themeNo }: UserTheme, skin_admin_type = '2') => {
    const open = () => {
      Navigator.to(url(routes.themePreview, { name: themeName, themeNo }));
      track(IEventName.NEBBIX_SKIN_ADMIN_CLICK, 'Nebbix封面管理入口分类', { skin_admin_type });
    };
    return (
      <Tappable style={styles.cover} onPress={open}>
        <PlainImage uri={themeUrl} style={styles.picture} />
        <Text numberOfLines={2} style={styles.name}>
          {themeName}
        </Text>
      </Tappable>
    );
  };

  private renderTitle = (title?: string) => (
    <Text role="heading" style={styles.title}>
      {title}
    </Text>
  );

  render() {
    const texts = this.texts('theme');
    const { used, list } = this;
    return (
      <MemberList
        list={list}
        ListHeaderComponent={
          <>
            {used && (
              <View style={styles.used}>
                {this.renderTitle(texts.theme_being_used)}
                {this.cover(used, '1')}
              </View>
            )}
            {this.renderTitle(texts.theme_my_cover)}
          </>
        }
        numColumns={3}
        renderItem={(theme) => this.cover(theme)}
        end={<NoMoreLine text={texts.mall_no_more} />}
        empty={
          <Button
            kind="second"
            text={texts.theme_exchange_star_skin}
            style={styles.empty}
            onPress={() => Navigator.to(routes.themeList)}
          />
        }
      />
    );
  }
}

const styles = createStyles({
  used: { borderBottomWidth: 10, borderBottomColor: '#F5F6F7' },
  title: { ...type.heading, paddingTop: 16, paddingHorizontal: 20 },
  cover: { width: 100, gap: 8, marginTop: 12, marginBottom: 8, marginLeft: 18 },
  picture: { width: 100, height: 96, borderRadius: 8 },
  name: { ...type.note, textAlign: 'center', color: colors.ink },
  empty: { margin: 32 },
});
