import { ScrollView, Text } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { track } from '#/api/analytics';
import type { ThemeCatalogue, ThemeSummary } from '#/api/records/theme';
import { getThmemList } from '#/api/theme';
import { Answered } from '#/components/Answered';
import { MenuRow } from '#/components/MenuRow';
import { IEventName } from '#/config/analyticsEvents';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { createStyles } from '#/framework/units';
import { Block } from '#/kit/Block';
import { Blocks } from '#/kit/Blocks';
import { type } from '#/kit/type';
import { Page } from '#/pages/Page';
import { PlainImage } from '#/platform/PlainImage';
import { Tappable } from '#/platform/Tappable';

/** All member card covers, grouped by who can use them. */
export default class ThemeListPage extends Page {
  static override settings = { disableScroll: true, backgroundColor: '#F5F6F7' };

  private readonly themes = this.answerTo(getThmemList);

  override componentDidMount() {
    this.setTitle(() => this.texts('theme').theme_cover_title);
    void this.themes.load();
  }

  private open(kind: string, { themeNo, themeName: name }: ThemeSummary) {
    Navigator.to(url(routes.themePreview, { name, themeNo }));
    track(IEventName.NEBBIX_SKIN_CLICK, '', { skin_name: name });
    track(IEventName.NEBBIX_SKIN_TYPE_CLICK, '', { skin_type: kind });
  }

  private renderKind(title = '', themes: ThemeSummary[]) {
    return (
      <Block title={title}>
        <ScrollView horizontal contentContainerStyle={styles.themes}>
          {themes.map((theme) => (
            <Tappable
              key={theme.themeNo}
              style={styles.theme}
              onPress={() => this.open(title, theme)}
            >
              <PlainImage uri={theme.imageUrl} style={styles.picture} />
              <Text numberOfLines={1} style={styles.name}>
                {theme.themeName}
              </Text>
            </Tappable>
          ))}
        </ScrollView>
      </Block>
    );
  }

  private renderThemes = ({ nebixList, vyList, starList }: ThemeCatalogue) => {
    const texts = this.texts('theme');
    return (
      <Blocks>
        {this.renderKind(texts.theme_nebix_list, nebixList)}
        {this.renderKind(texts.theme_vy_list, vyList)}
        {this.renderKind(texts.theme_star_list, starList)}
        <MenuRow
          content={texts.theme_cover_management}
          href={routes.themeManagement}
          hasBottom={false}
        />
      </Blocks>
    );
  };

  render() {
    return <Answered answer={this.themes}>{this.renderThemes}</Answered>;
  }
}

const styles = createStyles({
  themes: { gap: 12 },
  theme: { width: 115, gap: 8 },
  picture: { width: 115, height: 110, borderRadius: 8 },
  name: { ...type.note, textAlign: 'center', color: colors.ink },
});
