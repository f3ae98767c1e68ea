import type { Words } from '../menu/words';

/** Titles of the advertisements in the menu, by picture. */
export const menuAdverts = {
  'new-season': {
    title: ['当季新品', '當季新品', 'New this season', '今季の新作'],
  },
  'member-day': {
    title: ['会员日', '會員日', 'Member day', '会員デー'],
  },
  'peach-season': {
    title: ['蜜桃季', '蜜桃季', 'Peach season', '桃の季節'],
  },
  'lime-jasmine': {
    title: ['青柠遇见茉莉', '青檸遇見茉莉', 'Lime meets jasmine', 'ライムとジャスミン'],
  },
  'sakura-boba': {
    title: ['樱花波波', '櫻花波波', 'Sakura boba', 'さくらタピオカ'],
  },
} satisfies Record<string, { title: Words }>;
