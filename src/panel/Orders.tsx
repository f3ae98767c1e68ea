import { StyleSheet, Text, View } from 'react-native';
import { Button, Choice, Section } from './controls';
import { control, useServerList } from './serverList';

interface OrderUnderWay {
  no: string;
  customer: string;
  state: string;
}

const paces: [string, number][] = [
  ['As in a shop', 1],
  ['A minute a second', 60],
];

/** Speeds up orders and deliveries, or moves them to their next state. */
export function Orders({ customer }: { customer?: string }) {
  const orders = useServerList<OrderUnderWay>('orders').map((order) => ({
    ...order,
    at: 'orders',
  }));
  const gifts = useServerList<OrderUnderWay>('exchanges').map((gift) => ({
    ...gift,
    at: 'exchanges',
  }));
  const underWay = [...gifts, ...orders].filter((one) => !customer || one.customer === customer);
  const [pace = 1] = useServerList<number>('pace');
  return (
    <Section title="Orders">
      <Choice
        label="Pace"
        value={pace}
        options={paces}
        onChange={(wanted) => control('orders/pace', { pace: wanted })}
      />
      {underWay.length === 0 && <Text style={styles.quiet}>None under way</Text>}
      {underWay.slice(0, 5).map(({ no, state, at }) => (
        <View key={no} style={styles.order}>
          <Text selectable style={styles.no}>
            {no}
          </Text>
          <Text style={styles.state}>{state}</Text>
          <Button text="Next" onPress={() => control(`${at}/${no}`, { state: 'next' })} />
        </View>
      ))}
    </Section>
  );
}

const styles = StyleSheet.create({
  order: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  no: { fontSize: 12, color: '#343434' },
  state: { flex: 1, fontSize: 11, color: '#999' },
  quiet: { fontSize: 12, lineHeight: 17, color: '#999' },
});
