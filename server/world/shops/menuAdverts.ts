import type { Words } from '../menu/words';

/** Texts on the advertisements in the menu, by picture. */
export const menuAdverts = {
  'new-season': {
    title: ['当季新品', '當季新品', 'New this season', '今季の新作'],
    below: [
      '樱花和草莓，粉粉的一杯',
      '櫻花和草莓，粉粉的一杯',
      'Sakura and strawberry',
      'さくらといちごの一杯',
    ],
  },
  'member-day': {
    title: ['会员日', '會員日', 'Member day', '会員デー'],
    below: ['来一杯波波珍珠', '來一杯波波珍珠', 'Time for some boba', 'タピオカでひと息'],
  },
  'peach-season': {
    title: ['蜜桃季', '蜜桃季', 'Peach season', '桃の季節'],
    below: ['水蜜桃配高山乌龙', '水蜜桃配高山烏龍', 'White peach and oolong', '白桃と烏龍茶'],
  },
  'lime-jasmine': {
    title: ['青柠遇见茉莉', '青檸遇見茉莉', 'Lime meets jasmine', 'ライムとジャスミン'],
    below: ['清清爽爽一整杯', '清清爽爽一整杯', 'Fresh to the last sip', 'すっきり、さわやか'],
  },
  'sakura-boba': {
    title: ['樱花波波', '櫻花波波', 'Sakura boba', 'さくらタピオカ'],
    below: ['喝得到，也嚼得到', '飲得到，也咬得到', 'To sip and to chew', '飲んで、かんで'],
  },
} satisfies Record<string, { title: Words; below: Words }>;
