import { Observer } from 'mobx-react-lite';
import { windowWidth } from '#/platform/windowWidth';
import type { AnyPage } from './page';

export function PageContent({ page }: { page: AnyPage }) {
  const draw = () => {
    // The page itself observes the window's width, because some pages leave all lengths to their
    // children.
    windowWidth();
    return <>{page.render()}</>;
  };
  return <Observer>{draw}</Observer>;
}
