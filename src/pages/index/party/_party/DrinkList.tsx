import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { money } from '#/adapter/money';
import { GoodsItem } from '#/components/GoodsItem';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Block } from '#/kit/Block';
import { Button } from '#/kit/Button';
import { textStyles, type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { optionsText } from '#/lang/phrases';
import { isCombo, type TeaBagItem } from '#/rules/bag/records';
import { useLang, useStores } from '#/store/context';
import { partyTexts } from '#/texts/party';
import { MemberLine } from './MemberLine';
import type { RoomMember } from './members';
import { cupTip } from './Settling';
import type { RoomParts } from './view';

/** Up to this number of cups, the shop's limit is always shown. */
const smallLimit = 6;

export const DrinkList = observer((props: RoomParts) => {
  const { room, shop } = props;
  const texts = useLang('party');
  const { noPreMadeTotalCount: cups, memberList = [], partyStatus } = room;
  const limit = shop.info?.limitCup ?? 0;
  const isOver = cups > limit;
  const isOpen = partyStatus === 0;
  return (
    <Block
      title={texts.party_order_details}
      end={
        cups && limit && (isOver || limit <= smallLimit) ? (
          <Text style={[styles.cups, isOver && styles.wrong]}>{cupTip(texts, room, shop)}</Text>
        ) : null
      }
    >
      {memberList
        .filter(({ productsList }) => isOpen || productsList.length)
        .map((member, index) => (
          <MemberDrinks key={member.userId ?? index} member={member} {...props} />
        ))}
    </Block>
  );
});

interface DrinkProps extends RoomParts {
  member: RoomMember;
}

const MemberDrinks = observer(({ member, ...parts }: DrinkProps) => {
  const { party_status_undone, party_status_doing, party_status_completed } = useLang('party');
  const { status = 0, productsList, hasUnusable } = member;
  const note = (
    <Text style={[textStyles.note, status > 0 && styles.begun]}>
      {[party_status_undone, party_status_doing, party_status_completed][status]}
    </Text>
  );
  return (
    <View style={styles.member}>
      <MemberLine member={member} note={note}>
        {parts.room.partyStatus === 0 && <ItemButtons member={member} {...parts} />}
      </MemberLine>
      {productsList.length > 0 && (
        <View style={styles.drinks}>
          {productsList.map((item) => (
            <Entry key={item.uniqueId} item={item} shop={parts.shop} />
          ))}
        </View>
      )}
      {hasUnusable && <Text style={[textStyles.note, styles.wrong]}>{partyTexts.unusable}</Text>}
    </View>
  );
});

const ItemButtons = observer(({ member, room, actions }: DrinkProps) => {
  const texts = useLang('party');
  const { status = 0, isMine } = member;
  const { goPageOfMenu, clearList, onClickCopyProductsList } = actions;
  const small = (kind: 'main' | 'second' | 'quiet', text: string | undefined, run: () => void) => (
    <Button kind={kind} size="small" text={text} onPress={run} />
  );
  if (!isMine) {
    if (status !== 2) return null;
    return small('second', texts.party_bag_copy, () => onClickCopyProductsList(member));
  }
  if (status !== 2) {
    // Once there is something to pay, the main button is the one to the checkout.
    const canSettle = room.isMaster && room.totalPrice > 0;
    return small(canSettle ? 'second' : 'main', texts.party_add, goPageOfMenu);
  }
  return (
    <View style={styles.buttons}>
      {small('quiet', texts.party_bag_clear, clearList)}
      {small('second', texts.party_bag_change, goPageOfMenu)}
    </View>
  );
});

const Entry = observer(({ item, shop }: { item: TeaBagItem } & Pick<RoomParts, 'shop'>) => {
  const { party_expired } = useLang('party');
  const { currency } = useStores().shoppingBagStore;
  const isGone = shop.isGone(item);
  const newPrice = money(shop.newPriceOf(item), currency);
  const told = shop.translated(item);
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
          form="short"
          price={item.price.originPrice}
          quantity={item.quantity}
        />
      </View>
      {isGone && (
        <Text style={styles.expired}>
          {shop.isUndeliverable(item)
            ? partyTexts.pickupOnly
            : newPrice
              ? LangStore.template(partyTexts.newPrice, { price: newPrice })
              : party_expired}
        </Text>
      )}
    </View>
  );
});

const styles = createStyles({
  cups: { ...type.note, flexShrink: 1 },
  wrong: { color: colors.red },
  member: { gap: 4, paddingTop: 12, borderTopWidth: 1, borderColor: colors.line },
  /** Removes the bottom padding of the last item. */
  drinks: { marginBottom: -12 },
  begun: { color: colors.link },
  buttons: { flexDirection: 'row' },
  gone: { opacity: 0.4 },
  /** Below the item's texts, in its bottom padding. */
  expired: { ...type.note, marginTop: -10, marginBottom: 12, marginLeft: 71, color: colors.red },
});
