import { tell } from '#/adapter/feedback';
import { LocationAdapter } from '#/adapter/location';
import { Navigator } from '#/adapter/navigate';
import { Analytics } from '#/api/analytics';
import { pickUp } from '#/components/shop/pickUp';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { LangStore } from '#/lang/langStore';
import type { Stores } from '#/store/registry';

/** Regions whose shops don't deliver. Phones from regions without shops are those of visitors. */
const pickupRegions = ['MO'];

/** Ids of the landing pages about company orders, by region. */
const enterprisePages: Record<string, number> = { HK: 53, CN: 16 };
const enterprisePageElsewhere = 9;

const hasEnterpriseOrders = (region: string) => region !== 'SG';

/** The tiles on the home page that a region doesn't offer. */
export const closedTiles = (region: string) => ({
  delivery: pickupRegions.includes(region),
  mall: region !== 'CN',
  enterprise: !hasEnterpriseOrders(region),
  giftCard: region !== 'CN',
});

const clicked = (eventId: string) => Analytics.postUserBase({ type: 'click', data: { eventId } });

const tellNotOpen = () => tell(LangStore.getLang('', 'home').home_not_open_tip);

/** Actions of the tiles on the home page. */
export function homeTaps(
  { user, shoppingBagStore }: Pick<Stores, 'user' | 'shoppingBagStore'>,
  region: string,
) {
  const closed = closedTiles(region);
  const asMember = (loginCallBack: () => void) => void user.checkLoginPipeline({ loginCallBack });
  const unless = (isClosed: boolean, open: () => void) => (isClosed ? tellNotOpen() : open());

  return {
    // The last order may have been delivered.
    pickup: () => pickUp({ shoppingBagStore }, () => Navigator.tab(routes.menu)),
    // The address decides which shop delivers, and then the menu opens.
    delivery: () =>
      unless(closed.delivery, () =>
        Navigator.to(url(routes.shoppingAddress, { isShowUselessAddress: 0 })),
      ),
    groupOrder: () =>
      asMember(() => {
        Navigator.reset(url(routes.menu, { partyOrder: 'auto' }));
        user.setAutoPartyOrder(true);
      }),
    mall: () => {
      clicked('1.2.5.1');
      unless(closed.mall, () => Navigator.tab(routes.mallFusion));
    },
    enterprise: async () => {
      clicked('1.2.5.2');
      const present = await LocationAdapter.getRegion();
      if (!hasEnterpriseOrders(present)) return tellNotOpen();
      const id = enterprisePages[present] ?? enterprisePageElsewhere;
      Navigator.to(url(routes.landingPage, { id }));
    },
    giftCard: () => unless(closed.giftCard, () => asMember(() => Navigator.to(routes.giftCard))),
    points: () => {
      asMember(() => Navigator.to(routes.mall));
      clicked('1.2.6.1');
    },
    memberCode: () => asMember(() => Navigator.to(routes.memberQrCode)),
  };
}
