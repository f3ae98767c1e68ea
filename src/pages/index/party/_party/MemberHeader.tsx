import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { tell } from '#/adapter/feedback';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Block } from '#/kit/Block';
import { Button } from '#/kit/Button';
import { type } from '#/kit/type';
import { useReadAloud } from '#/platform/screenReader';
import { useLang } from '#/store/context';
import { ShopLine } from './ShopLine';
import type { RoomParts } from './view';

export const MemberHeader = observer(({ room, shop, actions }: RoomParts) => {
  const texts = useLang('party');
  const { partyStatus = 0, mine } = room;
  const chosen = mine?.status === 2 ? texts.party_wait_you : texts.party_with_my;
  const title = [chosen, texts.party_wait_pay, texts.party_order_paid][partyStatus];
  useReadAloud(title);
  return (
    <Block>
      <View style={styles.head}>
        <Text role="heading" aria-live="polite" style={styles.title}>
          {title}
        </Text>
        {partyStatus === 0 && (
          <Button
            kind="second"
            size="small"
            text={texts.party_exit_order}
            onPress={actions.onClickExitOrder}
          />
        )}
      </View>
      <Steps reached={partyStatus} />
      <ShopLine
        info={shop.info}
        isTakeaway={room.isTakeaway}
        isMaster={false}
        onPress={() => tell(texts.party_switch_shop_tips)}
      />
    </Block>
  );
});

const Steps = observer(({ reached }: { reached: number }) => {
  const { party_order_submit, party_order_complete } = useLang('party');
  const { bar_index } = useLang('tab');
  return (
    <View style={styles.steps}>
      {[bar_index, party_order_submit, party_order_complete].map((name, step) => {
        const isReached = step <= reached;
        return (
          <View key={name} style={styles.step}>
            {step > 0 && <View style={[styles.dashes, isReached && styles.reachedDashes]} />}
            {/* Larger letters wouldn't fit into the circle. */}
            <Text
              allowFontScaling={false}
              style={[styles.number, isReached && styles.reachedNumber]}
            >
              {step + 1}
            </Text>
            <Text style={[styles.stepName, isReached && styles.reachedName]}>{name}</Text>
          </View>
        );
      })}
    </View>
  );
});

const styles = createStyles({
  head: { flexDirection: 'row', alignItems: 'flex-start', gap: 12 },
  title: { ...type.heading, flex: 1, paddingVertical: 3 },
  steps: { flexDirection: 'row' },
  step: { flex: 1, alignItems: 'center', gap: 4 },
  dashes: {
    position: 'absolute',
    top: 10,
    left: '-50%',
    right: '50%',
    marginHorizontal: 15,
    borderTopWidth: 1,
    borderStyle: 'dashed',
    borderColor: colors.quiet,
  },
  reachedDashes: { borderColor: colors.ink },
  number: {
    ...type.note,
    width: 22,
    borderRadius: 11,
    lineHeight: 22,
    fontWeight: '600',
    textAlign: 'center',
    overflow: 'hidden',
    backgroundColor: colors.disabled,
  },
  reachedNumber: { color: '#fff', backgroundColor: colors.ink },
  stepName: { ...type.note, textAlign: 'center' },
  reachedName: { color: colors.ink },
});
