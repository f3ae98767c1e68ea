import type { PathOf, Route, RouteWithoutPage } from '#/config/routes';
import type { Query } from '#/framework/address';
import type { PageClass } from '#/framework/page';

type PagePath = PathOf<Exclude<Route, RouteWithoutPage>> extends `/${infer Path}` ? Path : never;

/** Names of the page families: the second part of each page's path. */
export type FamilyName = PagePath extends `pages/${infer Name}/${string}` ? Name : never;
/** The pages of a family. The compiler reports missing ones. */
export type Pages<Name extends FamilyName> = Record<
  Extract<PagePath, `pages/${Name}/${string}`>,
  PageClass
>;
/** Parameters with which tests open pages that need some. */
export type Samples = Partial<Record<PagePath, Query>>;

/** Pages that are downloaded together because their paths start with the same folder. */
export interface Family {
  pages: Record<string, PageClass>;
  samples?: Partial<Record<string, Query>>;
}
