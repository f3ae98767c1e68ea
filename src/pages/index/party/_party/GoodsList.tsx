import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { GoodsItem } from '#/components/GoodsItem';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { optionsText } from '#/lang/phrases';
import { isCombo, type TeaBagItem } from '#/rules/bag/records';
import { useLang, useStores } from '#/store/context';
import { Avatar } from './Avatar';
import type { RoomMember } from './members';
import { RoomButton } from './RoomButton';
import { cupTip } from './Settling';
import { card, type RoomParts } from './view';

/** Up to here the shop's limit is always told. */
const smallLimit = 6;

/** What everybody chose, the customer first. */
export const GoodsList = observer((props: RoomParts) => {
  const { room, shop } = props;
  const texts = useLang('party');
  const { noPreMadeTotalCount: cups, memberList = [], partyStatus } = room;
  const limit = shop.info?.limitCup ?? 0;
  const isOver = cups > limit;
  const isOpen = partyStatus === 0;
  return (
    <>
      <View style={styles.head}>
        <Text role="heading" style={styles.title}>
          {texts.party_order_details}
        </Text>
        {cups && limit && (isOver || limit <= smallLimit) ? (
          <Text style={[styles.cups, isOver && styles.wrong]}>{cupTip(texts, room, shop)}</Text>
        ) : null}
      </View>
      {memberList
        .filter(({ productsList }) => isOpen || productsList.length)
        .map((member) => (
          <MemberCard key={member.userId} member={member} {...props} />
        ))}
    </>
  );
});

interface CardProps extends RoomParts {
  member: RoomMember;
}

const MemberCard = observer(({ member, ...parts }: CardProps) => {
  const texts = useLang('party');
  const { status = 0, isMine, productsList, userName, userImage } = member;
  const { party_status_undone, party_status_doing, party_status_completed } = texts;
  return (
    <View style={[card, styles.card]}>
      <View style={styles.member}>
        <Avatar uri={userImage} />
        <View style={styles.who}>
          <View style={styles.nameLine}>
            <Text numberOfLines={1} style={styles.name}>
              {userName}
            </Text>
            {isMine && (
              <Text numberOfLines={1} style={styles.me}>
                {texts.party_my}
              </Text>
            )}
          </View>
          <Text style={[styles.status, status > 0 && styles.begun]}>
            {[party_status_undone, party_status_doing, party_status_completed][status]}
          </Text>
        </View>
        {parts.room.partyStatus === 0 && <ItemButtons member={member} {...parts} />}
      </View>
      {productsList.map((item) => (
        <Entry key={item.uniqueId} item={item} shop={parts.shop} />
      ))}
    </View>
  );
});

const ItemButtons = observer(({ member, actions }: CardProps) => {
  const texts = useLang('party');
  const { status = 0, isMine } = member;
  const { goPageOfMenu, clearList, onClickCopyProductsList } = actions;
  if (!isMine) {
    if (status !== 2) return null;
    const copy = () => onClickCopyProductsList(member);
    return <RoomButton text={texts.party_bag_copy} onPress={copy} />;
  }
  if (status !== 2) return <RoomButton isMain text={texts.party_add} onPress={goPageOfMenu} />;
  return (
    <View style={styles.buttons}>
      <RoomButton text={texts.party_bag_clear} onPress={clearList} />
      <RoomButton text={texts.party_bag_change} onPress={goPageOfMenu} />
    </View>
  );
});

const Entry = observer(({ item, shop }: { item: TeaBagItem } & Pick<RoomParts, 'shop'>) => {
  const { party_expired } = useLang('party');
  const { currency } = useStores().shoppingBagStore;
  const isGone = shop.invalidGoodsList.some(({ uniqueId }) => uniqueId === item.uniqueId);
  const told = shop.inWords(item);
  const [image, options] = isCombo(told)
    ? [told.items[0]?.productImgUrl, told.items.map(({ sname }) => sname).join(', ')]
    : [told.productImgUrl, optionsText(told.attrs ?? '')];
  return (
    <View>
      <View style={isGone && styles.gone}>
        <GoodsItem
          image={image}
          name={told.name}
          desc={options}
          currency={currency}
          price={item.price.originPrice}
          quantity={item.quantity}
        />
      </View>
      {isGone && <Text style={styles.expired}>{party_expired}</Text>}
    </View>
  );
});

const styles = createStyles({
  head: {
    marginTop: 20,
    marginHorizontal: 16,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'baseline',
    justifyContent: 'space-between',
    columnGap: 12,
  },
  title: { fontSize: 16, lineHeight: 22, fontWeight: '600', color: colors.ink },
  cups: { fontSize: 12, lineHeight: 17, color: colors.quiet },
  wrong: { color: colors.red },
  card: { gap: 0, paddingTop: 12, paddingBottom: 4 },
  member: { minHeight: 40, marginBottom: 8, flexDirection: 'row', alignItems: 'center', gap: 10 },
  who: { flex: 1, gap: 2 },
  nameLine: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  name: { flexShrink: 1, fontSize: 15, lineHeight: 20, fontWeight: '600', color: colors.ink },
  me: {
    flexShrink: 0,
    paddingHorizontal: 5,
    borderRadius: 3,
    fontSize: 10,
    lineHeight: 15,
    color: '#fff',
    backgroundColor: colors.ink,
  },
  status: { fontSize: 12, lineHeight: 17, color: colors.quiet },
  begun: { color: colors.link },
  buttons: { flexDirection: 'row', gap: 6 },
  gone: { opacity: 0.4 },
  expired: {
    position: 'absolute',
    left: 0,
    top: 30,
    width: 56,
    fontSize: 10,
    lineHeight: 16,
    textAlign: 'center',
    color: '#fff',
    backgroundColor: 'rgba(52, 52, 52, 0.8)',
  },
});
