/*
 * Answers what the app shows around a shop: notices, licences, inspection papers, staff
 * temperatures, ads and pop-ups. Handlers read the shop id from the path or query, ask the world
 * or the text helpers, and build picture addresses from the CDN address of the call. Nothing is
 * changed here. Where there is nothing to show, several answers are an empty list or object, not a
 * refusal.
 */
import type {
  getLoadingAsset,
  getShopBeforeClosed,
  getStoreAds,
  getStoreNotices,
} from '#/api/shop';
import type { getStoreAttachment, getTemperatureList } from '#/api/shopDirectory';
import type { getMessageBoxInfo } from '#/api/user';
import { readBy } from '../cdn/pdf/agreements';
import { type Call, cdnOf, type Routes } from '../routes';
import { adsOf, cardAds } from '../world/shops/ads';
import { activityTexts, closesSoon, noticesOf, popups } from '../world/shops/news';
import { staffOf } from '../world/shops/staff';

const portal = '/api/service-portal/vip';
const picture = (call: Call, path: string) => `${cdnOf(call)}/img/${path}.png`;

/** Only shops that show their staff's health cards also show the latest inspection. */
function inspectionOf(call: Call, shopId: unknown) {
  const shop = call.world.shops.find(Number(shopId), call);
  // An unknown shop and one with the switch off both give an empty list. The PDF is chosen by the
  // language of the call, the picture is not.
  return shop?.health_report_switch
    ? [
        { file_type: 'png', url: picture(call, 'licence/food') },
        { file_type: 'pdf', url: `${cdnOf(call)}/pdf/${readBy[call.language]}-inspection.pdf` },
      ]
    : [];
}

export default function shopNewsRoutes(routes: Routes) {
  routes.openGet<typeof getStoreNotices>(`${portal}/openapi/shop/notice/:shopId`, (call) => ({
    notice: noticesOf(Number(call.params.shopId), call.say),
    license: ['business', 'food'].map((name, index) => ({
      id: index + 1,
      url: picture(call, `licence/${name}`),
    })),
    activity_texts: activityTexts(call.say),
    attachments: inspectionOf(call, call.params.shopId),
  }));

  routes.openGet<typeof getStoreAttachment>(`${portal}/openapi/shop/attachment`, (call) =>
    inspectionOf(call, call.query.shopId),
  );

  routes.openGet<typeof getTemperatureList>(`${portal}/openapi/temperature/user-list`, (call) => {
    const shop = call.world.shops.find(call.query.shopId, call);
    return shop ? staffOf(shop, call.world.clock.now(), call.say) : [];
  });

  // Both addresses get the same handler.
  for (const path of [`${portal}/openapi/v2/ads`, `${portal}/v2/ads`]) {
    routes.openGet<typeof getStoreAds>(path, (call) => {
      const reader = { ...call, cdn: cdnOf(call) };
      const { giftCard, shop_id } = call.query;
      // Any non-empty giftCard chooses the card ads and leaves the shop out of account. Otherwise
      // a missing or unreadable shop_id becomes 0, as Number gives NaN for it.
      return giftCard ? cardAds(reader) : adsOf(Number(shop_id) || 0, reader);
    });
  }

  routes.openGet<typeof getMessageBoxInfo>(`${portal}/openapi/event/pop-up`, ({ say }) =>
    popups(say),
  );

  // The closingSoon set holds numbers, so the id from the query is converted before the lookup. It
  // is filled by the control route for shops.
  routes.openGet<typeof getShopBeforeClosed>(
    `${portal}/openapi/event/pop-up/shop-before-closed`,
    ({ world, query, say }) =>
      world.shops.closingSoon.has(Number(query.shopId)) ? closesSoon(say) : {},
  );

  routes.openGet<typeof getLoadingAsset>(`${portal}/openapi/loading`, (call) =>
    picture(call, 'gif/loading'),
  );
}
