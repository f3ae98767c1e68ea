import { action, observableRef } from 'mobx';
import { ActivityIndicator, Text, View } from 'react-native';
import { tell } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { openOwnPage, openWeb } from '#/adapter/openLink';
import { proportionOf } from '#/adapter/pictureSize';
import { isBusy } from '#/api/client';
import { getLandingPageConfig } from '#/api/member';
import type { LandingHotSpot, LandingPageConfig } from '#/api/records/landing';
import { colors } from '#/config/colors';
import { type RouteParams, routes } from '#/config/routes';
import { PageScroll } from '#/framework/PageScroll';
import { createStyles, u } from '#/framework/units';
import { Button } from '#/kit/Button';
import { FailedPage } from '#/kit/FailedPage';
import { Icon } from '#/kit/Icon';
import { PlainImage } from '#/platform/PlainImage';
import { Tappable } from '#/platform/Tappable';
import { like, listIn } from '#/utils/shape';
import { Page } from '../Page';

const hotSpot = like<LandingHotSpot>({ leftSize: 0, topSize: 0, width: 0, height: 0 });
const switchedOn = 1;
/** Opens nothing inside this app. */
const miniProgram = 2;
const web = 3;

function open({ linkModel, linkUrl }: LandingHotSpot) {
  if (linkModel === miniProgram) return;
  if (linkModel === web) openWeb(linkUrl);
  else openOwnPage(linkUrl);
}

type State =
  | { is: 'loading' | 'failed' | 'missing' }
  | { is: 'shown'; picture: string; proportion: number; spots: LandingHotSpot[] };

/** A campaign that the server draws: one tall picture, with areas that lead elsewhere. */
export default class LandingPage extends Page<RouteParams['/pages/landing_page/index']> {
  static override settings = { disableScroll: true };

  @observableRef accessor state: State = { is: 'loading' };

  override componentDidMount() {
    void this.load();
  }

  private load = async () => {
    const isAwaited = this.awaits('page');
    if (this.state.is !== 'shown') this.setState({ is: 'loading' });
    const { code, data } = await getLandingPageConfig({ id: Number(this.params.id) || 0 });
    if (!isAwaited()) return;
    if (isBusy(code)) return this.fail();
    if (code !== 0 || !data) return this.setState({ is: 'missing' });
    this.setTitle(typeof data.pageName === 'string' ? data.pageName : '');
    const state = await this.read(data);
    if (!isAwaited()) return;
    if (state.is === 'failed') this.fail();
    else this.setState(state);
  };

  /** What was seen before a refresh stays. */
  private fail() {
    if (this.state.is === 'shown') tell(this.texts('common').common_reload_failed);
    else this.setState({ is: 'failed' });
  }

  private async read({ active, backgroundImgUrl, links }: LandingPageConfig): Promise<State> {
    if ((active ?? switchedOn) !== switchedOn || !backgroundImgUrl) return { is: 'missing' };
    const proportion = await proportionOf(backgroundImgUrl);
    const spots = listIn(links, hotSpot) ?? [];
    return proportion
      ? { is: 'shown', picture: backgroundImgUrl, proportion, spots }
      : { is: 'failed' };
  }

  @action private setState(state: State) {
    this.state = state;
  }

  private renderMissing() {
    const texts = this.texts('vopp');
    return (
      <View style={styles.missing}>
        <Icon src="/img/common/common_lost_icon.png" style={styles.lost} />
        <Text role="heading" style={styles.heading}>
          PAGE NOT FOUND
        </Text>
        <Text style={styles.text}>{texts.vopp_card_UnValid_back_home_tip}</Text>
        <Button text={texts.vopp_card_btn_immite_back} onPress={() => Navigator.tab(routes.menu)} />
      </View>
    );
  }

  private renderPage({ picture, proportion, spots }: Extract<State, { is: 'shown' }>) {
    return (
      <PageScroll style={styles.page} onRefresh={this.load}>
        <PlainImage uri={picture} style={[styles.picture, { aspectRatio: proportion }]} />
        {spots.map((spot, index) => (
          <Tappable
            // biome-ignore lint/suspicious/noArrayIndexKey: whoever wrote them may have numbered none
            key={index}
            role="link"
            style={{
              position: 'absolute',
              left: u(spot.leftSize),
              top: u(spot.topSize),
              width: u(spot.width),
              height: u(spot.height),
            }}
            onPress={() => open(spot)}
          />
        ))}
      </PageScroll>
    );
  }

  render() {
    const { state } = this;
    if (state.is === 'shown') return this.renderPage(state);
    if (state.is === 'failed') return <FailedPage retry={this.load} />;
    if (state.is === 'missing') return this.renderMissing();
    return <ActivityIndicator style={styles.waiting} color={colors.gold} />;
  }
}

const styles = createStyles({
  waiting: { flex: 1 },
  page: { flex: 1, backgroundColor: '#fff' },
  picture: { width: 375 },
  missing: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 16,
    padding: 32,
    backgroundColor: '#fff',
  },
  lost: { width: 270, height: 225 },
  heading: { fontSize: 20, fontWeight: '600', color: colors.ink },
  text: { fontSize: 15, lineHeight: 22, textAlign: 'center', color: colors.quiet },
});
