import { action, observableRef } from 'mobx';
import { ActivityIndicator, ScrollView, Text, View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { track } from '#/api/analytics';
import type { ApiResponse } from '#/api/client';
import type { ThemeCatalogue, ThemeSummary } from '#/api/records/theme';
import { getThmemList } from '#/api/theme';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { MenuRow } from '#/components/MenuRow';
import { IEventName } from '#/config/analyticsEvents';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { createStyles } from '#/framework/units';
import { FailedPage } from '#/kit/FailedPage';
import { Page } from '#/pages/Page';
import { PlainImage } from '#/platform/PlainImage';
import { Tappable } from '#/platform/Tappable';

/** All covers for the member card, by whom they are for. */
export default class ThemeListPage extends Page {
  static override settings = { disableScroll: true };

  @observableRef accessor answer: ApiResponse<ThemeCatalogue> | undefined;

  override componentDidMount() {
    this.setTitle(() => this.texts('theme').theme_cover_title);
    void this.load();
  }

  private load = async () => {
    const isAwaited = this.awaits('themes');
    this.setAnswer(undefined);
    const answer = await getThmemList();
    if (isAwaited()) this.setAnswer(answer);
  };

  @action private setAnswer(answer: typeof this.answer) {
    this.answer = answer;
  }

  private open(kind: string, { themeNo, themeName: name }: ThemeSummary) {
    Navigator.to(url(routes.themePreview, { name, themeNo }));
    track(IEventName.NEBBIX_SKIN_CLICK, '', { skin_name: name });
    track(IEventName.NEBBIX_SKIN_TYPE_CLICK, '', { skin_type: kind });
  }

  private renderKind(title = '', themes: ThemeSummary[] = []) {
    return (
      <View key={title} style={styles.kind}>
        <Text role="heading" style={styles.title}>
          {title}
        </Text>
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
      </View>
    );
  }

  render() {
    const { answer } = this;
    const texts = this.texts('theme');
    const themes = answer?.code === 0 ? answer.data : undefined;
    return (
      <LoginWrapper resMainData={answer} onReLoad={this.load}>
        {!answer && <ActivityIndicator style={styles.waiting} color={colors.gold} />}
        {answer && !themes && <FailedPage retry={this.load} />}
        {themes && (
          <ScrollView style={styles.page}>
            {this.renderKind(texts.theme_nebix_list, themes.nebixList)}
            {this.renderKind(texts.theme_vy_list, themes.vyList)}
            {this.renderKind(texts.theme_star_list, themes.starList)}
            <View style={styles.foot}>
              <MenuRow content={texts.theme_cover_management} href={routes.themeManagement} />
            </View>
          </ScrollView>
        )}
      </LoginWrapper>
    );
  }
}

const styles = createStyles({
  waiting: { padding: 24 },
  page: { flex: 1, backgroundColor: '#F5F6F7' },
  kind: { marginBottom: 10, paddingVertical: 16, gap: 12, backgroundColor: '#fff' },
  title: {
    paddingHorizontal: 16,
    fontSize: 16,
    lineHeight: 22,
    fontWeight: '600',
    color: colors.ink,
  },
  themes: { gap: 12, paddingHorizontal: 16 },
  theme: { width: 115, gap: 8 },
  picture: { width: 115, height: 110, borderRadius: 8 },
  name: { fontSize: 13, textAlign: 'center', color: colors.ink },
  foot: { marginBottom: 32 },
});
