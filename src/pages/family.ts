import type { PathOf, Route } from '#/config/routes';
import type { Query } from '#/framework/address';
import type { PageClass } from '#/framework/page';

type PagePath = PathOf<Route> extends `/${infer Path}` ? Path : never;

/** The pages of a family that are built. */
export type Pages = Partial<Record<PagePath, PageClass>>;
/** What tests open pages with that need parameters. */
export type Samples = Partial<Record<PagePath, Query>>;

/** Pages that are downloaded together: those whose paths begin alike. */
export interface Family {
  pages: Partial<Record<string, PageClass>>;
  samples?: Partial<Record<string, Query>>;
}
