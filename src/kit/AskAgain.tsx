import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect, useState } from 'react';
import { Text } from 'react-native';
import { createStyles } from '#/framework/units';
import { useLang } from '#/store/context';
import { Button } from './Button';
import { type } from './type';

interface Props {
  /** There was an answer, and nothing in it; otherwise it is still awaited. */
  hasFailed?: boolean;
  /** What the server said of it. */
  reason?: string;
  retry: () => void;
}

/** The way on for whoever waits in vain, where only a part of the page is missing. */
export const AskAgain = observer(({ hasFailed = false, reason, retry }: Props) => {
  const { common_reload, common_reload_failed, index_slow_answer } = useLang('index');
  const [tries, setTries] = useState(0);
  const askAgain = () => {
    setTries(tries + 1);
    retry();
  };
  const say = (text?: string) => (
    <>
      <Text style={styles.text}>{text}</Text>
      <Button
        kind="second"
        size="medium"
        text={common_reload}
        // By its name it is known when it comes up again at once.
        aria-label={common_reload}
        style={styles.button}
        onPress={askAgain}
      />
    </>
  );
  if (hasFailed) return say(reason ?? common_reload_failed);
  return (
    <WhenLong key={tries} patience={8000}>
      {say(index_slow_answer)}
    </WhenLong>
  );
});

/** What there is to say once something has taken so many milliseconds. */
export function WhenLong({ patience, children }: { patience: number; children: ReactNode }) {
  const [isLong, setIsLong] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsLong(true), patience);
    return () => clearTimeout(timer);
  }, [patience]);
  return isLong ? children : null;
}

const styles = createStyles({
  text: { ...type.text, textAlign: 'center' },
  button: { minWidth: 160 },
});
