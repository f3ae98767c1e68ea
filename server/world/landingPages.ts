import type { LandingHotSpot, LandingPageConfig } from '#/api/records/landing';
import type { Call } from '../routes';
import { type Wording, words } from '../wording';

interface Campaign {
  name: Wording;
  scene: string;
}

/** Which of them a customer sees depends on the region. */
const campaigns: Record<number, Campaign> = {
  16: {
    name: words('蜜桃季', '蜜桃季', 'Peach season', '桃の季節'),
    scene: 'landing-1',
  },
  53: {
    name: words('青提季', '青提季', 'Muscat season', 'マスカットの季節'),
    scene: 'landing-2',
  },
  9: {
    name: words('冬日热饮', '冬日熱飲', 'Warm winter', '冬のあたたかい一杯'),
    scene: 'landing-3',
  },
};

export const campaignName = (id: number) => campaigns[id]?.name;

const spotsOf = (site: string): LandingHotSpot[] => [
  {
    ...{ id: 1, leftSize: 100, topSize: 200, width: 175, height: 300 },
    ...{ linkModel: 1, linkUrl: '/pages/index/index' },
  },
  {
    ...{ id: 2, leftSize: 0, topSize: 0, width: 375, height: 90 },
    ...{ linkModel: 3, linkUrl: site },
  },
  {
    ...{ id: 3, leftSize: 0, topSize: 510, width: 187, height: 90 },
    ...{ linkModel: 1, linkUrl: '/pages/coupon/index' },
  },
  {
    ...{ id: 4, leftSize: 188, topSize: 510, width: 187, height: 90 },
    ...{ linkModel: 2, linkUrl: 'pages/index/index', appId: 'gh_000000000000' },
  },
];

export function landingPage(
  id: number,
  { say, cdn, site }: { say: Call['say']; cdn: string; site: string },
): LandingPageConfig | undefined {
  const campaign = campaigns[id];
  return (
    campaign && {
      pageName: say(campaign.name),
      backgroundImgUrl: `${cdn}/img/scene/${campaign.scene}.png`,
      active: 1,
      links: spotsOf(site),
    }
  );
}
