import type { MallGoodsEntry } from './mall';

/** A page of the department store is a JSON text: a list of these, drawn one below the other. */
export type MallPageModule =
  | Module<'pageInfoModule', { name?: string }>
  | Module<'topMenuModule', { data?: MallMenuEntry[] }>
  | Module<'posterModule', Frame & { data?: MallFusionLinkItem[] }>
  | Module<'imageModule', Frame & { data?: MallFusionLinkItem[]; height?: number }>
  | Module<'navigationModule', MallNavigation>
  | Module<'magicModule', MallCube>
  | Module<'productModule', MallProducts>
  | Module<'assistBlankModule', { backgroundColor?: string; height?: number }>;

/** The settings of a kind of module. */
export type ConfigOf<Id extends MallPageModule['id']> = NonNullable<
  Extract<MallPageModule, { id: Id }>['config']
>;

interface Module<Id extends string, Config> {
  id: Id;
  config?: Config;
}

interface Frame {
  marginLeftRight?: number;
  marginUpDown?: number;
  radius?: number;
}

export interface MallMenuEntry {
  title: string;
  linkName?: string;
  /** Id of a category. */
  linkPage?: number | string;
}

export interface MallFusionLinkItem {
  src: string;
  /** Where it leads, for whoever can't see the picture. */
  title?: string;
  /** Address of the page that it opens, in the server's own terms. */
  linkPage?: string;
  /** 1: `detailId` belongs at the end of the address. */
  linkType?: number;
  detailId?: number | string;
}

export interface MallNavigation extends Frame {
  list?: MallNavigationEntry[];
  /** Pictures in a row. */
  rowNum?: number;
  paddingLeftRight?: number;
  paddingUpDown?: number;
}

export interface MallNavigationEntry {
  logo: string;
  /** With a JSON text: the `id` and `name` of a category, or as `id` the address of a page. */
  link: ['category' | 'custom', string];
}

export interface MallCube extends Frame {
  name: '1row3' | '1left3right' | '1left1right' | '1left2right' | '1up2down';
  data?: MallFusionCubeItem[];
  /** Between the pictures. */
  margin?: number;
}

type Percentage = '0%' | '25%' | '33.33%' | '43.5%' | '50%' | '56.5%' | '66.66%' | '75%' | '100%';

export interface MallFusionCubeItem extends MallFusionLinkItem {
  width?: Percentage;
  height?: Percentage;
  top?: Percentage;
  left?: Percentage;
}

export interface MallProducts extends Frame {
  display: 'oneRowOne' | 'oneRowTwo' | 'oneRowThree' | 'vertical';
  data?: MallGoodsEntry[];
  backgroundColor?: string;
  publicPicUrl?: string;
}
