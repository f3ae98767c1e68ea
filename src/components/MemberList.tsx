import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { PagedList, type PagedListProps } from '#/kit/PagedList';
import { useStores } from '#/store/context';
import { LoginWrapper } from './login/LoginWrapper';

/** A paged list of the member's own records. Guests see the login, and another customer their own. */
export const MemberList = observer(<T,>(props: PagedListProps<T>) => {
  const { list } = props;
  const { user } = useStores();
  useEffect(() => user.onCustomerChange(() => void list.restart()), [user, list]);
  return (
    <LoginWrapper resMainData={list.obstacle} onReLoad={() => list.refresh()}>
      <PagedList {...props} />
    </LoginWrapper>
  );
});
