import type { Texts } from '#/lang/texts';
import type { memberTexts } from '#/texts/member';

type Key = keyof Texts<'member'>;

/** Pictures and texts of the opening gifts, in the order in which the server lists the gifts. */
export const openingGifts: {
  icon: string;
  slide: string;
  about: Key;
  mark?: keyof typeof memberTexts;
}[] = [
  { icon: 'freedrink', slide: 'free', about: 'open_welFare_swiper_content2' },
  { icon: 'oneone', slide: '1jia1', about: 'open_welFare_swiper_content3' },
  { icon: 'twoone', slide: '2jia1', about: 'open_welFare_swiper_content4' },
  { icon: 'dessert', slide: 'qingshi', about: 'open_welFare_swiper_content1' },
  {
    icon: 'first',
    slide: 'youxian',
    about: 'open_welFare_swiper_content4',
    mark: 'noQueue',
  },
  { icon: 'send', slide: 'waimai', about: 'open_welFare_swiper_content4' },
];
