import type { getLandingPageConfig, getPointCouponNumJava } from '#/api/member';
import type { getHomeConfig } from '#/api/user';
import type { Language } from '../cdn/texts';
import { cdnOf, Refusal, type Routes } from '../routes';
import { words } from '../wording';
import { type HomeRegion, homeOf, regionAt } from '../world/home';
import { landingPage } from '../world/landingPages';

/** The region whose home page is shown if the caller's location is unknown. */
const regionOf: Record<Language, HomeRegion> = {
  'zh-CN': 'CN',
  'zh-HK': 'HK',
  'en-US': 'SG',
  'ja-JP': 'JP',
};

const noPage = words('页面不存在', '頁面不存在', 'There is no such page', 'ページが見つかりません');

export default function homeRoutes(routes: Routes) {
  routes.openGet<typeof getHomeConfig>(
    '/api/service-portal/vip/openapi/v2/home',
    ({ query, language, origin, say }) => {
      const [longitude, latitude] = (query.location ?? '').split(',').map(Number);
      const region = latitude ? regionAt(Number(longitude), latitude) : regionOf[language];
      return homeOf(region, `${origin}/site`, say);
    },
  );

  routes.openGet<typeof getLandingPageConfig>('/node/landing-page/detail', (call) => {
    const { query, origin, say, language } = call;
    const places = { say, language, cdn: cdnOf(call), site: `${origin}/site` };
    const page = landingPage(Number(query.id), places);
    if (!page) throw new Refusal(404, noPage);
    return page;
  });

  routes.get<typeof getPointCouponNumJava>(
    '/api/service-member/vip/coupon-library/point-coupon',
    ({ world, customer }) => ({
      usableScore: world.points.of(customer),
      couponNum: world.coupons.of(customer).filter(world.coupons.isInForce).length,
      newCouponTab: world.coupons.unseenBy(customer),
      cardNum: world.giftCards.countOf(customer),
    }),
  );
}
