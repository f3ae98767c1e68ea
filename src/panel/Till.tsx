import { useState } from 'react';
import { Text } from 'react-native';
import { serverRoot } from '#/config/settings';
import { Section, Sender } from './controls';

const answers: Record<string, string> = {
  paid: 'Paid',
  password: 'The customer has to type the wallet’s password',
  short: 'Refused: not enough money',
  member: 'A member’s code: it doesn’t pay',
  unknown: 'Refused: no code, or an old one',
};

/** A shop's till, which scans the payment code that the phone shows. */
export function Till() {
  const [answer, setAnswer] = useState('');
  const scan = async (amount: string) => {
    if (!(Number(amount) > 0)) return setAnswer('An amount, please');
    const body = JSON.stringify({ amount });
    const response = await fetch(`${serverRoot}/control/till`, { method: 'POST', body }).catch(
      () => undefined,
    );
    const result = response?.ok ? await response.json() : undefined;
    setAnswer(answers[result?.scan] ?? 'The server doesn’t answer');
  };
  return (
    <Section title="Till of a shop">
      <Sender label="Till" placeholder="18.5" action="Scan" onSend={(text) => void scan(text)} />
      {!!answer && (
        <Text role="status" style={{ fontSize: 12, lineHeight: 17, color: '#666' }}>
          {answer}
        </Text>
      )}
    </Section>
  );
}
