import { observer } from 'mobx-react-lite';
import { PagedList, type PagedListProps } from '#/kit/PagedList';
import { LoginWrapper } from './login/LoginWrapper';

/** A paged list of the member's own records. Guests see the login. */
export const MemberList = observer(<T,>(props: PagedListProps<T>) => (
  <LoginWrapper resMainData={props.list.obstacle} onReLoad={() => props.list.refresh()}>
    <PagedList {...props} />
  </LoginWrapper>
));
