/*
 * Reads the server's JSON text for a composed page into typed modules. readModules parses a list,
 * moduleIn uses a module's id to pick a reader from configs, and that reader describes the fields
 * of the config with a shape for each value. The shapes defined here answer bad input with
 * undefined instead of throwing.
 */
import type {
  ConfigOf,
  MallCube,
  MallFusionCubeItem,
  MallFusionLinkItem,
  MallMenuEntry,
  MallNavigationEntry,
  MallPageModule,
  MallProducts,
} from '#/api/records/mallPage';
import { fieldsOf, listOf, number, parse, recordOf, type Shape, text } from '#/utils/shape';
import { goodsEntry } from '../_goods/goodsEntry';

/** Rejects records without the given field. */
const withField =
  <T extends object>(name: keyof T, shape: Shape<T>): Shape<T> =>
  (sent) => {
    // A rejected record and a missing field both end as undefined; a field that holds 0 passes.
    const record = shape(sent);
    return record?.[name] === undefined ? undefined : record;
  };

/**
 * A number is tried first, and ?? keeps an id of 0, which || would pass on to text.
 */
const id: Shape<number | string> = (sent) => number(sent) ?? text(sent);

const frame = { marginLeftRight: number, marginUpDown: number, radius: number };

const link = { src: text, title: text, linkPage: text, linkType: number, detailId: id };
const links = listOf(withField('src', fieldsOf<MallFusionLinkItem>(link)));

/**
 * Shape<never> fits whatever type the item gives its shares. The values aren't checked against the
 * known shares here, so cubePlaces has to cope with unknown ones.
 */
const place = text as Shape<never>;
const cubeItem = fieldsOf<MallFusionCubeItem>({
  ...link,
  width: place,
  height: place,
  top: place,
  left: place,
});

const configs: { [Id in MallPageModule['id']]: Shape<ConfigOf<Id>> } = {
  pageInfoModule: fieldsOf({ name: text }),
  topMenuModule: fieldsOf({
    data: listOf(
      withField('title', fieldsOf<MallMenuEntry>({ title: text, linkName: text, linkPage: id })),
    ),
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
    data: listOf(withField('src', cubeItem)),
    margin: number,
  }),
  productModule: fieldsOf({
    ...frame,
    display: text as Shape<MallProducts['display']>,
    data: listOf(goodsEntry),
    backgroundColor: text,
    publicPicUrl: text,
  }),
  assistBlankModule: fieldsOf({ backgroundColor: text, height: number }),
};

const moduleIn: Shape<MallPageModule> = (sent) => {
  const module = recordOf<{ id: MallPageModule['id']; config?: unknown }>({ id: text as never })(
    sent,
  );
  // Looks at own keys only: a plain lookup of toString would find the method inherited from
  // Object.prototype and take the id for a known one.
  if (!module || !Object.hasOwn(configs, module.id)) return undefined;
  // A known module whose config is rejected stays in the list with an empty config, so an object
  // is there in either case.
  return { id: module.id, config: configs[module.id](module.config) ?? {} } as MallPageModule;
};

/**
 * Parses the modules of a composed page and drops unknown or invalid ones. Undefined if the text
 * isn't a page.
 */
export const readModules = (composed: unknown) =>
  typeof composed === 'string' ? parse(composed, listOf(moduleIn)) : undefined;
