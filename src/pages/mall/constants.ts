import type { Texts } from '#/lang/texts';

export const AreaTypes = { STAR: 'star', VY: 'vy' } as const;

export type AreaType = (typeof AreaTypes)[keyof typeof AreaTypes];

/** As the server asks for an area's gifts, and as the address of a gift's page names it. */
export const typeReqKey = { vy: '0', star: '1' } as const satisfies Record<AreaType, string>;

export const mallTypes = {
  /** There at once. */
  Fictitious: 1,
  /** Sent home. */
  Entity: 2,
} as const;

/** For the reports, and on what only paying members can have. */
export const areaName = (area: AreaType, texts: Texts<'mall'>) =>
  area === AreaTypes.STAR ? texts.mall_star_member : texts.mall_vy_member;
