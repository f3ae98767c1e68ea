import type { PathOf, Route, RouteWithoutPage } from '#/config/routes';
import type { Query } from '#/framework/address';
import type { PageClass } from '#/framework/page';

type PagePath = PathOf<Exclude<Route, RouteWithoutPage>> extends `/${infer Path}` ? Path : never;

/** The second part of every page's path. */
export type FamilyName = PagePath extends `pages/${infer Name}/${string}` ? Name : never;
/** All pages of a family: without one that has a route, it doesn't compile. */
export type Pages<Name extends FamilyName> = Record<
  Extract<PagePath, `pages/${Name}/${string}`>,
  PageClass
>;
/** What tests open pages with that need parameters. */
export type Samples = Partial<Record<PagePath, Query>>;

/** Pages that are downloaded together: those whose paths begin alike. */
export interface Family {
  pages: Partial<Record<string, PageClass>>;
  samples?: Partial<Record<string, Query>>;
}
