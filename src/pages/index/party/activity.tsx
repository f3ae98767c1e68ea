import { Text, View } from 'react-native';
import type { PartyActivityTheme } from '#/api/records/party';
import { Answered } from '#/components/Answered';
import { asMember } from '#/components/login/asMember';
import type { RouteParams } from '#/config/routes';
import { PageScroll } from '#/framework/PageScroll';
import type { ShareMessage } from '#/framework/page';
import { createStyles } from '#/framework/units';
import { GoodsBars } from '#/kit/SkeletonBars';
import { textStyles } from '#/kit/type';
import { WideImage } from '#/kit/WideImage';
import { Page } from '#/pages/Page';
import { partyTexts } from '#/texts/party';
import { Draw, PartyDrawStage } from './_activity/Draw';
import { DrawHead } from './_activity/DrawHead';
import { ResultBox } from './_activity/ResultBox';
import { Drawing, Windows } from './_activity/Windows';
import { ShareToFriend } from './_party/ShareToFriend';

/** The draw of a paid group order, in which one member can win back their share. */
export default class PartyActivityPage extends Page<RouteParams['/pages/index/party/activity']> {
  static override settings = { disableScroll: true };

  readonly draw = new Draw(
    {
      answerTo: (ask) => this.answerTo(ask),
      awaits: (name) => this.awaits(name),
      ignores: (name) => this.ignores(name),
      after: (ms, run) => void this.after(ms, run),
      asMember: (act) => void asMember(this.user, act),
      texts: () => this.texts('party'),
    },
    this.params.id ?? '',
    this.params.no ?? '',
  );

  override componentDidMount() {
    const { draw } = this;
    this.setTitle(() => draw.theme?.actThemeTitle || partyTexts.activityTitle);
    this.onCustomerChange(() => draw.forget());
    void draw.look.load();
  }

  override onShareAppMessage(): ShareMessage {
    const { actThemeTitle, shareUrl, shareImg } = this.draw.theme ?? {};
    const title = actThemeTitle || partyTexts.activityEvent;
    return { title, path: shareUrl, imageUrl: shareImg };
  }

  private renderDraw = (theme: PartyActivityTheme) => {
    const { draw } = this;
    const { actBackgroundColor: backgroundColor, actDownAdImg } = theme;
    const { shareDesc, shareUrl, shareImg } = theme;
    return (
      <View style={[styles.page, { backgroundColor }]}>
        <PageScroll>
          <DrawHead draw={draw} />
          {draw.stage === PartyDrawStage.Drawn && (
            <ShareToFriend
              title={shareDesc || partyTexts.activityShared}
              path={shareUrl}
              picture={shareImg}
            >
              {(share) => <ResultBox draw={draw} onShare={share} />}
            </ShareToFriend>
          )}
          {draw.terms.length > 0 && (
            <View style={styles.terms}>
              <Text role="heading" style={textStyles.item}>
                {partyTexts.activityRules}
              </Text>
              {draw.terms.map((term) => (
                <Text key={term} style={textStyles.text}>
                  {term}
                </Text>
              ))}
            </View>
          )}
          {!!actDownAdImg && <WideImage uri={actDownAdImg} proportion={3.4} />}
        </PageScroll>
        {draw.isDrawing && <Drawing draw={draw} />}
        <Windows draw={draw} />
      </View>
    );
  };

  render() {
    const skeleton = (
      <View aria-busy style={styles.bars}>
        <GoodsBars />
        <GoodsBars />
      </View>
    );
    return (
      <Answered loginForce answer={this.draw.look} skeleton={skeleton}>
        {this.renderDraw}
      </Answered>
    );
  }
}

const styles = createStyles({
  page: { flex: 1 },
  terms: {
    marginHorizontal: 20,
    marginTop: 20,
    padding: 16,
    borderRadius: 8,
    gap: 8,
    backgroundColor: 'rgba(255, 255, 255, 0.7)',
  },
  bars: { padding: 20, gap: 24 },
});
