import { Observer } from 'mobx-react-lite';
import { windowWidth } from '#/platform/windowWidth';
import type { AnyPage } from './page';

/** What a page draws. */
export function PageContent({ page }: { page: AnyPage }) {
  const draw = () => {
    // Some pages have no lengths of their own, only parts that do.
    windowWidth();
    return <>{page.render()}</>;
  };
  return <Observer>{draw}</Observer>;
}
