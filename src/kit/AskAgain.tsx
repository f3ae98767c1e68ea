import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect, useState } from 'react';
import { Text } from 'react-native';
import { createStyles } from '#/framework/units';
import { useLang } from '#/store/context';
import { menuTexts } from '#/texts/menu';
import { RetryButton } from './RetryButton';
import { type } from './type';

interface Props {
  /** The request has failed. Otherwise it is still running. */
  hasFailed?: boolean;
  /** The server's error message. */
  reason?: string;
  retry: () => unknown;
  /** Shown while the request hasn't taken long yet. */
  children?: ReactNode;
}

/** Offers a retry for a part of a page that fails to load or takes long. */
export const AskAgain = observer(({ hasFailed = false, reason, retry, children }: Props) => {
  const { common_reload, common_reload_failed } = useLang('index');
  const [tries, setTries] = useState(0);
  const askAgain = () => {
    setTries(tries + 1);
    return retry();
  };
  const say = (text?: string) => (
    <>
      <Text style={styles.text}>{text}</Text>
      <RetryButton
        text={common_reload}
        style={styles.button}
        retry={askAgain}
        hasFailed={hasFailed}
      />
    </>
  );
  if (hasFailed) return say(reason ?? common_reload_failed);
  return (
    <WhenLong key={tries} patience={8000} before={children}>
      {say(menuTexts.slowAnswer)}
    </WhenLong>
  );
});

interface LongProps {
  patience: number;
  before?: ReactNode;
  children: ReactNode;
}

/** Shows its children only after `patience` milliseconds. */
export function WhenLong({ patience, before = null, children }: LongProps) {
  const [isLong, setIsLong] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsLong(true), patience);
    return () => clearTimeout(timer);
  }, [patience]);
  return isLong ? children : before;
}

const styles = createStyles({
  text: { ...type.text, textAlign: 'center' },
  button: { minWidth: 160, alignSelf: 'center' },
});
