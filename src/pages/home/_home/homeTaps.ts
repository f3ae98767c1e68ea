import { tell } from '#/adapter/feedback';
import { LocationAdapter } from '#/adapter/location';
import { Navigator } from '#/adapter/navigate';
import { Analytics } from '#/api/analytics';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { LangStore } from '#/lang/langStore';
import type { User } from '#/store/user';
import { homeTexts } from '#/texts/home';

/** Ids of the landing pages about company orders, by region. */
const enterprisePages: Record<string, number> = { HK: 53, CN: 16 };
const enterprisePageElsewhere = 9;

const clicked = (eventId: string) => Analytics.postUserBase({ type: 'click', data: { eventId } });

const tellNotOpen = () => tell(LangStore.getLang('', 'home').home_not_open_tip);

/** Actions of the tiles on the home page. */
export function homeTaps(user: User, isMainland: boolean) {
  const asMember = (loginCallBack: () => void) => void user.checkLoginPipeline({ loginCallBack });
  const inMainland = (open: () => void) => (isMainland ? open() : tellNotOpen());

  return {
    pickup: () => Navigator.tab(routes.menu),
    delivery: () =>
      isMainland
        ? Navigator.to(url(routes.shoppingAddress, { isShowUselessAddress: 0 }))
        : tell(homeTexts.deliveryAtCheckout),
    groupOrder: () =>
      asMember(() => {
        Navigator.reset(url(routes.menu, { partyOrder: 'auto' }));
        user.setAutoPartyOrder(true);
      }),
    mall: () => {
      clicked('1.2.5.1');
      inMainland(() => Navigator.tab(routes.mallFusion));
    },
    enterprise: async () => {
      clicked('1.2.5.2');
      const region = await LocationAdapter.getRegion();
      if (region === 'SG') return tellNotOpen();
      const id = enterprisePages[region] ?? enterprisePageElsewhere;
      Navigator.to(url(routes.landingPage, { id }));
    },
    giftCard: () => inMainland(() => asMember(() => Navigator.to(routes.giftCard))),
    points: () => {
      asMember(() => Navigator.to(routes.mall));
      clicked('1.2.6.1');
    },
    memberCode: () => asMember(() => Navigator.to(routes.memberQrCode)),
  };
}
