import { observer } from 'mobx-react-lite';
import { View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import type { OrderRecord } from '#/api/records/order';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { EntryRow } from '#/pages/code/_order/EntryRow';
import { PlainImage } from '#/platform/PlainImage';
import { useLang } from '#/store/context';

/** Pictures in a row. With more members, the last one is replaced by an icon. */
const maxPictures = 5;

/** Leads to the page of the group order, with everyone's share. */
export const GroupOrderEntry = observer(({ orderInfo }: { orderInfo: OrderRecord }) => {
  const texts = useLang('code');
  const { spell_unique_id: id, spell_user_info: members, receipt_btn_show } = orderInfo;
  const isFull = members.length > maxPictures;
  return (
    <EntryRow
      title={texts.take_party_detail}
      hint={receipt_btn_show ? texts.take_party_group : undefined}
      onPress={() => Navigator.to(url(routes.partyOrderDetail, { id }))}
    >
      <View style={styles.members}>
        {members.slice(0, isFull ? maxPictures - 1 : maxPictures).map(({ imageUrl }, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: two members may have the same picture
          <PlainImage isPhoto key={index} uri={imageUrl} style={styles.member} />
        ))}
        {isFull && <Icon src="/img/code/detail/ic_more.png" style={styles.member} />}
      </View>
    </EntryRow>
  );
});

const styles = createStyles({
  members: { height: 24, marginTop: 8, flexDirection: 'row' },
  member: {
    width: 24,
    height: 24,
    marginRight: -8,
    borderRadius: 12,
    borderWidth: 1,
    borderColor: '#fff',
    backgroundColor: '#F0EDE9',
  },
});
