import { Text } from 'react-native';
import { Button, Section } from './controls';
import { control, useServerList } from './serverList';

interface OpenParty {
  no: string;
  customers: string[];
}

/** Adds simulated friends to the customer's group order. */
export function GroupOrder({ customer = '' }: { customer?: string }) {
  const party = useServerList<OpenParty>('parties').find(({ customers }) =>
    customers.includes(customer),
  );
  if (!party) return null;
  return (
    <Section title="Group order">
      <Text style={{ fontSize: 12, lineHeight: 17, color: '#999' }}>
        {party.customers.length} taking part
      </Text>
      <Button
        text="A friend joins and chooses a drink"
        onPress={() => control(`parties/${party.no}/friend`, {})}
      />
    </Section>
  );
}
