/*
 * Turns the server's list of modules into React elements, in the given order. A module's id picks
 * a drawing function, first from the page's own table and then from the shared one, and that
 * function hands the module's config to its component.
 */
import { Fragment, type ReactNode } from 'react';
import { View } from 'react-native';
import type { ConfigOf, MallPageModule } from '#/api/records/mallPage';
import { MallFusionBanner } from './MallFusionBanner';
import { MallFusionMagicCube } from './MallFusionMagicCube';
import { MallFusionNavigation } from './MallFusionNavigation';
import { MallFusionPoster } from './MallFusionPoster';
import { MallFusionProductModule } from './MallFusionProductModule';

/**
 * Optional keys let a table leave out ids, as the shared one does with pageInfoModule; a module
 * without an entry draws nothing.
 */
type Renderers = { [Id in MallPageModule['id']]?: (config: ConfigOf<Id>) => ReactNode };

const MallFusionBlank = ({ backgroundColor, height }: ConfigOf<'assistBlankModule'>) => (
  <View style={{ backgroundColor, height }} />
);

const renderers: Renderers = {
  posterModule: (config) => <MallFusionPoster dataSource={config} />,
  imageModule: (config) => <MallFusionBanner dataSource={config} />,
  navigationModule: (config) => <MallFusionNavigation dataSource={config} />,
  magicModule: (config) => <MallFusionMagicCube dataSource={config} />,
  productModule: (config) => <MallFusionProductModule dataSource={config} />,
  assistBlankModule: (config) => <MallFusionBlank {...config} />,
};

interface Props {
  modules: readonly MallPageModule[];
  /** Renderers for modules that only this page supports. */
  more?: Renderers;
}

export const MallModules = ({ modules, more }: Props) =>
  modules.map(({ id, config = {} }, index) => {
    // The page's entry wins if both tables have one. TypeScript can't tie this id to its config
    // type, hence the cast.
    const draw = (more?.[id] ?? renderers[id]) as ((config: object) => ReactNode) | undefined;
    // biome-ignore lint/suspicious/noArrayIndexKey: a module is its place.
    return draw && <Fragment key={index}>{draw(config)}</Fragment>;
  });
