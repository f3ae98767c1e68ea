import type { ReactNode } from 'react';
import { Animated, Text, View } from 'react-native';
import { CardFace } from '#/components/giftCard/CardFace';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { textStyles, type } from '#/kit/type';
import { useReveal } from '#/kit/useReveal';
import { FriendFace } from '../FriendFace';
import type { CardState } from '../records/cardStates';
import type { Info } from '../records/InfoLine';
import { cardPadding, StateTag } from '../records/StateTag';
import { TornEdge } from '../TornEdge';

interface TicketRow extends Info {
  color?: string;
}

export interface TicketProps {
  card: { cardName: string; imagePath: string };
  /** Animates a card that has just been bought. */
  isNew?: boolean;
  /** Shows a lock over a card that can't be used. */
  isLocked?: boolean;
  tag?: CardState;
  note?: string;
  /** Reason why the card can't be used any more. */
  warning?: string;
  rows: TicketRow[];
  /** Content above the card. */
  children?: ReactNode;
}

/** A card with its picture above the dashed line and its details below. */
export const Ticket = (props: TicketProps) => {
  const { card, isNew, isLocked, tag, note, warning, rows, children } = props;
  const face = (
    <CardFace src={card.imagePath}>
      {isLocked && (
        <View style={styles.lock}>
          <Icon src="/img/my/member_benefits/me_rights_icon_locked.png" style={styles.locked} />
        </View>
      )}
    </CardFace>
  );
  return (
    <View style={styles.ticket}>
      {children}
      {isNew ? <Arriving>{face}</Arriving> : face}
      <View style={styles.about}>
        <View style={styles.title}>
          <Text style={styles.name}>{card.cardName}</Text>
          {tag && <StateTag state={tag} />}
        </View>
        {!!note && <Text style={textStyles.text}>{note}</Text>}
        {!!warning && <Text style={styles.warning}>{warning}</Text>}
      </View>
      <TornEdge padding={cardPadding} />
      {rows.map((row) => !!row.value && <Row key={row.label} {...row} />)}
    </View>
  );
};

/** Lets the card appear with a small bounce. */
function Arriving({ children }: { children: ReactNode }) {
  const { progress } = useReveal(0);
  const scale = progress.interpolate({ inputRange: [0, 0.8, 1], outputRange: [0.7, 1.04, 1] });
  return <Animated.View style={{ transform: [{ scale }] }}>{children}</Animated.View>;
}

const Row = ({ label, value, friend, color = colors.ink }: TicketRow) => (
  <View style={styles.row}>
    <Text style={textStyles.text}>{label}</Text>
    <View style={styles.value}>
      {friend && <FriendFace src={friend.icon} style={styles.friend} />}
      <Text selectable style={[styles.valueText, { color }]}>
        {value}
      </Text>
    </View>
  </View>
);

const styles = createStyles({
  ticket: { padding: cardPadding, gap: 16, borderRadius: 16, backgroundColor: '#fff' },
  lock: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    left: 0,
    right: 0,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(255, 255, 255, 0.5)',
  },
  locked: { width: 48, height: 48 },
  about: { gap: 4 },
  title: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  name: { ...type.heading, flex: 1 },
  warning: { ...type.text, color: colors.red },
  /** Large texts take a line for the label and one for the value. */
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 16 },
  value: {
    flexGrow: 1,
    flexShrink: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: 8,
  },
  valueText: { ...type.text, flexShrink: 1, textAlign: 'right', fontVariant: ['tabular-nums'] },
  friend: { width: 24, height: 24, borderRadius: 12 },
});
