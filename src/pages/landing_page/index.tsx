import { View } from 'react-native';
import { openOwnPage, openWeb } from '#/adapter/openLink';
import { proportionOf } from '#/adapter/pictureSize';
import { type ApiResponse, isBusy } from '#/api/client';
import { getLandingPageConfig } from '#/api/member';
import type { LandingHotSpot } from '#/api/records/landing';
import { Answered } from '#/components/Answered';
import { LostPage } from '#/components/LostPage';
import type { RouteParams } from '#/config/routes';
import { PageScroll } from '#/framework/PageScroll';
import { createStyles, u } from '#/framework/units';
import { PlainImage } from '#/platform/PlainImage';
import { Tappable } from '#/platform/Tappable';
import { Page } from '../Page';

const switchedOn = 1;
/** Links to mini-programs, which the app doesn't open. */
const miniProgram = 2;
const web = 3;

function open({ linkModel, linkUrl }: LandingHotSpot) {
  if (linkModel === miniProgram) return;
  if (linkModel === web) openWeb(linkUrl);
  else openOwnPage(linkUrl);
}

interface Campaign {
  name: string;
  /** Empty if the campaign doesn't exist or is over. */
  picture: string;
  /** Text in the picture, for screen readers. */
  text: string;
  proportion: number;
  spots: LandingHotSpot[];
}

async function askCampaign(id: number): Promise<ApiResponse<Campaign>> {
  const { code, data } = await getLandingPageConfig({ id });
  if (isBusy(code)) return { code };
  const page = code === 0 ? data : undefined;
  const { active, backgroundImgUrl, pageName: name = '', pictureText, links = [] } = page ?? {};
  const picture = (active === switchedOn && backgroundImgUrl) || '';
  const proportion = picture ? await proportionOf(picture) : 1;
  if (!proportion) return { code: 1 };
  return {
    code: 0,
    data: { name, picture, text: pictureText || name, proportion, spots: links },
  };
}

/** A campaign page from the server: one tall picture with areas that link elsewhere. */
export default class LandingPage extends Page<RouteParams['/pages/landing_page/index']> {
  static override settings = { disableScroll: true };

  private readonly campaign = this.answerTo(() => askCampaign(Number(this.params.id) || 0));

  override componentDidMount() {
    this.setTitle(() => this.campaign.data?.name ?? '');
    void this.campaign.load();
  }

  private renderCampaign({ picture, text, proportion, spots }: Campaign) {
    return (
      <PageScroll style={styles.page} onRefresh={this.campaign.reload}>
        <View accessible role="img" aria-label={text}>
          <PlainImage isTall uri={picture} style={[styles.picture, { aspectRatio: proportion }]} />
        </View>
        {spots.map((spot, index) => (
          <Tappable
            // biome-ignore lint/suspicious/noArrayIndexKey: whoever wrote them may have numbered none
            key={index}
            role="link"
            aria-label={spot.name || text}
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
    return (
      <Answered answer={this.campaign}>
        {(campaign) => (campaign.picture ? this.renderCampaign(campaign) : <LostPage />)}
      </Answered>
    );
  }
}

const styles = createStyles({
  page: { flex: 1, backgroundColor: '#fff' },
  picture: { width: 375 },
});
