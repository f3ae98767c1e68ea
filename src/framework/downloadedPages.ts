import { observable, runInAction } from 'mobx';
import type { PageClass } from './page';

const pages = observable.map<string, PageClass>({}, { deep: false });

export const downloadedPage = (path: string) => pages.get(path);

/** Stores downloaded pages. When a developer edits a page that is open, it restarts in place. */
export function keepDownloadedPages(downloaded: Record<string, PageClass>) {
  runInAction(() => pages.merge(downloaded));
}
