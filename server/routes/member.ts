import type {
  fetchGiftCardCount,
  getAllPointJava,
  getMemberBuyRecordJava,
  getPointListJava,
  postGreetingsV2,
  vkaBindRecord,
} from '#/api/member';
import type { fetchUserInfo, getABTestCode, getMemeberClubInfo, judgeGuest } from '#/api/user';
import { pageOf } from '../paging';
import { cdnOf, Refusal, type Routes, sessionOver } from '../routes';
import { type Wording, words } from '../wording';
import { clockIn } from '../world/shops/places';

/** `from` is an hour of the day. */
const greetings: [from: number, greeting: Wording][] = [
  [
    18,
    words(
      '晚上好，来杯热的暖暖手',
      '晚上好，來杯熱的暖暖手',
      'Good evening. Something warm?',
      'こんばんは。温かい一杯はいかがですか',
    ),
  ],
  [
    12,
    words(
      '下午好，歇一歇，喝口茶',
      '下午好，歇一歇，喝口茶',
      'Good afternoon. Time for tea',
      'こんにちは。お茶でひと休み',
    ),
  ],
  [
    5,
    words(
      '早上好，今天也要元气满满',
      '早晨，今天也要元氣滿滿',
      'Good morning. Have a lovely day',
      'おはようございます。よい一日を',
    ),
  ],
  [
    0,
    words(
      '夜深了，早点休息',
      '夜深了，早點休息',
      "It's late. Sleep well",
      '遅い時間ですね。おやすみなさい',
    ),
  ],
];
const greetingAt = (hour: number) =>
  (greetings.find(([from]) => hour >= from) as (typeof greetings)[number])[1];

export default function memberRoutes(routes: Routes) {
  routes.get<typeof fetchUserInfo>(
    '/api/service-member/vip/user/wx/info',
    ({ customer }) => customer.record,
  );

  // Guests who left before giving a phone number must log in again.
  routes.get<typeof judgeGuest>('/api/service-member/vip/user/type/check', ({ customer }) => {
    if (customer.record.is_guest) throw new Refusal(1002, sessionOver);
    return { id: customer.record.id };
  });

  routes.get<typeof getMemeberClubInfo>(
    '/api/service-member/vip/member/club',
    ({ customer }) => customer.club,
  );

  routes.get<typeof postGreetingsV2>(
    '/api/service-member/api/vip/user/greetingsV2',
    ({ world, customer, say, origin }) => ({
      nikeName: customer.record.name,
      greetings: say(greetingAt(clockIn('CN', world.clock.now()).getUTCHours())),
      pendant: `${cdnOf({ origin })}/img/my/pendant_star.png`,
    }),
  );

  routes.get<typeof getAllPointJava>(
    '/api/service-member/vip/member/usable-score',
    ({ world, customer }) => ({
      usableScore: world.points.of(customer),
      scoreLock: world.gifts.lockedBy(customer),
    }),
  );
  routes.get<typeof getPointListJava>('/api/service-member/vip/member-score', (call) =>
    pageOf(call.world.points.recordsOf(call.customer, call), call.query.current, call.query.size),
  );
  routes.get<typeof getMemberBuyRecordJava>('/api/service-member/vip/member-card', (call) =>
    pageOf(
      call.world.memberships.recordsOf(call.customer, call),
      call.query.current,
      call.query.size,
    ),
  );
  // The stand-in has no customers with a card from the old system.
  routes.get<typeof vkaBindRecord>('/api/service-member/vip/vka/record', () => []);

  routes.get<typeof fetchGiftCardCount>(
    '/api/service-account/gift-card/count',
    ({ world: { giftCards }, customer }) => ({
      count: giftCards.countOf(customer),
      event: { giftCard: giftCards.hasNews(customer, 'GIFT-CARD') },
    }),
  );

  routes.get<typeof getABTestCode>('/api/base-gateway-vip/vip/ab-test', ({ customer }) =>
    customer.features.map((code) => ({ code })),
  );
}
