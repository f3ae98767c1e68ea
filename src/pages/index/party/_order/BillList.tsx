import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import type { PartyBill } from '#/api/records/party';
import { Block } from '#/kit/Block';
import { FoldRow } from '#/kit/FoldRow';
import { sortOrderList } from '#/rules/orders/partyBill';
import { useLang } from '#/store/context';
import { BillTotal } from './BillTotal';
import { MemberCard } from './MemberCard';

export const BillList = observer(({ bill }: { bill: PartyBill }) => {
  const { sett_list_open, sett_list_close } = useLang('settlement');
  const [isOpen, setIsOpen] = useState(false);
  const shares = sortOrderList(bill.details);
  return (
    <Block>
      {(isOpen ? shares : shares.slice(0, 1)).map((share, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: members have no number, and keep their places
        <MemberCard key={index} bill={bill} share={share} />
      ))}
      {shares.length > 1 && (
        <FoldRow
          isOpen={isOpen}
          onPress={() => setIsOpen(!isOpen)}
          more={sett_list_open}
          less={sett_list_close}
        />
      )}
      <BillTotal bill={bill} />
    </Block>
  );
});
