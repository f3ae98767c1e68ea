import { observable, runInAction } from 'mobx';
import type { PageClass } from './page';

const pages = observable.map<string, PageClass>({}, { deep: false });

/** A page that was opened before opens again without waiting. */
export const downloadedPage = (path: string) => pages.get(path);

/** Also what a developer has edited: where such a page is open, it begins anew in its place. */
export function keepPages(downloaded: Record<string, PageClass>) {
  runInAction(() => pages.merge(downloaded));
}
