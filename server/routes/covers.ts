import type {
  getDefaultThemeInfo,
  getThemeDetail,
  getThemePopup,
  getThmemList,
  getUserThemesInfo,
  postExchangeSkin,
  postUseSkinRequest,
} from '#/api/theme';
import { pageOf } from '../paging';
import { type Call, cdnOf, Refusal, type Routes } from '../routes';
import { words } from '../wording';

const skin = '/api/service-member/vip/skin';

const unknown = words(
  '封面不存在',
  '封面不存在',
  'There is no such cover',
  'カバーが見つかりません',
);

const reader = (call: Call) => ({ say: call.say, cdn: cdnOf(call) });

export default function coverRoutes(routes: Routes) {
  routes.get<typeof getThmemList>(`${skin}/list`, (call) => ({
    nebixList: call.world.covers.list('nebbix', reader(call)),
    vyList: call.world.covers.list('everybody', reader(call)),
    starList: call.world.covers.list('levels', reader(call)),
  }));
  routes.get<typeof getThemeDetail>(`${skin}/list/:themeNo`, (call) => {
    const { world, params, customer } = call;
    const covers = world.covers.coversOf(params.themeNo ?? '', customer, reader(call));
    if (!covers) throw new Refusal(4004, unknown);
    return covers;
  });
  routes.post<typeof postExchangeSkin>(`${skin}/exchange`, ({ world, customer, body }) => ({
    exchangeStatus: world.covers.exchange(customer, String(body.skinNo)),
  }));
  routes.post<typeof postUseSkinRequest>(`${skin}/use`, ({ world, customer, body }) => ({
    useSkinStatus: world.covers.use(customer, String(body.skinNo)) ? '0' : '1',
  }));
  routes.post<typeof getUserThemesInfo>(`${skin}/themes`, (call) => {
    const { used, others } = call.world.covers.of(call.customer, reader(call));
    const page = pageOf(others, call.body.page, call.body.size);
    return {
      skinPage: { pages: page.pages, records: page.records },
      skinThemeDetailDtoDefault: used,
    };
  });
  routes.get<typeof getDefaultThemeInfo>(`${skin}/default`, (call) =>
    call.world.covers.defaultOf(call.customer, reader(call)),
  );
  routes.get<typeof getThemePopup>(`${skin}/theme/popup`, (call) =>
    call.world.covers.recommendation(call.customer, reader(call)),
  );
}
