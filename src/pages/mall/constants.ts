import type { Texts } from '#/lang/texts';

export const AreaTypes = { STAR: 'star', VY: 'vy' } as const;

export type AreaType = (typeof AreaTypes)[keyof typeof AreaTypes];

/** Values of an area in requests and in the address of a gift page. */
export const typeReqKey = { vy: '0', star: '1' } as const satisfies Record<AreaType, string>;

export const mallTypes = {
  /** Virtual gifts, such as coupons. */
  Fictitious: 1,
  /** Physical gifts, which are delivered. */
  Entity: 2,
} as const;

/** Name of an area, for analytics and on the badge of paid members. */
export const areaName = (area: AreaType, texts: Texts<'mall'>) =>
  area === AreaTypes.STAR ? texts.mall_star_member : texts.mall_vy_member;
