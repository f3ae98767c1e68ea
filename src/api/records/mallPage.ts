import { fieldsOf, listOf, number, parse, recordOf, type Shape, text } from '#/utils/shape';
import { goodsEntryIn, type MallGoodsEntry } from './mall';

/** Pages of the department store are sent as JSON texts: lists of modules from top to bottom. */
export type MallPageModule =
  | Module<'pageInfoModule', { name?: string }>
  | Module<'topMenuModule', { data?: MallMenuEntry[] }>
  | Module<'posterModule', Frame & { data?: MallFusionLinkItem[] }>
  | Module<'imageModule', Frame & { data?: MallFusionLinkItem[]; height?: number }>
  | Module<'navigationModule', MallNavigation>
  | Module<'magicModule', MallCube>
  | Module<'productModule', MallProducts>
  | Module<'assistBlankModule', { backgroundColor?: string; height?: number }>;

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
  /** Description of the link for screen readers. */
  title?: string;
  /** Address of a page, in the server's own format. */
  linkPage?: string;
  /** 1: `detailId` must be appended to the address. */
  linkType?: number;
  detailId?: number | string;
}

export interface MallNavigation extends Frame {
  list?: MallNavigationEntry[];
  /** Pictures per row. */
  rowNum?: number;
  paddingLeftRight?: number;
  paddingUpDown?: number;
}

export interface MallNavigationEntry {
  logo: string;
  /** The text is JSON: `id` and `name` of a category, or a page address as `id`. */
  link: ['category' | 'custom', string];
}

export interface MallCube extends Frame {
  name: '1row3' | '1left3right' | '1left1right' | '1left2right' | '1up2down';
  data?: MallFusionCubeItem[];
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

const frame = { marginLeftRight: number, marginUpDown: number, radius: number };

const link = { src: '', title: text, linkPage: text, linkType: number, detailId: text };
const links = listOf(recordOf<MallFusionLinkItem>(link, 'src'));

const place = text as Shape<never>;
const places = { width: place, height: place, top: place, left: place };

const configs: { [Id in MallPageModule['id']]: Shape<ConfigOf<Id>> } = {
  pageInfoModule: fieldsOf({ name: text }),
  topMenuModule: fieldsOf({
    data: listOf(recordOf<MallMenuEntry>({ title: '', linkName: text, linkPage: text }, 'title')),
  }),
  posterModule: fieldsOf({ ...frame, data: links }),
  imageModule: fieldsOf({ ...frame, data: links, height: number }),
  navigationModule: fieldsOf({
    ...frame,
    list: listOf(recordOf<MallNavigationEntry>({ logo: '', link: [''] as never }, 'logo')),
    rowNum: number,
    paddingLeftRight: number,
    paddingUpDown: number,
  }),
  magicModule: fieldsOf({
    ...frame,
    name: text as Shape<MallCube['name']>,
    // Without an address, a picture still keeps its place.
    data: listOf(recordOf<MallFusionCubeItem>({ ...link, ...places })),
    margin: number,
  }),
  productModule: fieldsOf({
    ...frame,
    display: text as Shape<MallProducts['display']>,
    data: listOf(goodsEntryIn),
    backgroundColor: text,
    publicPicUrl: text,
  }),
  assistBlankModule: fieldsOf({ backgroundColor: text, height: number }),
};

const isKnown = (name: unknown): name is MallPageModule['id'] =>
  typeof name === 'string' && Object.hasOwn(configs, name);

const moduleIn: Shape<MallPageModule> = (sent) => {
  const module = recordOf({})(sent) as Partial<Module<string, unknown>> | undefined;
  if (!isKnown(module?.id)) return undefined;
  return { id: module.id, config: configs[module.id](module.config) ?? {} } as MallPageModule;
};

/** Parses a composed page. Unknown and invalid modules are dropped. */
export const mallPageIn: Shape<MallPageModule[]> = (sent) =>
  typeof sent === 'string' ? parse(sent, listOf(moduleIn)) : undefined;

const homeIn = recordOf<{ homeConfig: string }>({ homeConfig: '' });
export const mallHomeIn: Shape<MallPageModule[]> = (sent) => mallPageIn(homeIn(sent)?.homeConfig);
