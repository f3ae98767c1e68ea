import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { ActivityIndicator, View } from 'react-native';
import { asksForLogin } from '#/api/client';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import type { Answer } from '#/kit/Answer';
import { AskAgain } from '#/kit/AskAgain';
import { FailedPage } from '#/kit/FailedPage';
import { OutdatedNote } from '#/kit/OutdatedNote';
import { LoginWrapper } from './login/LoginWrapper';

interface Props<T> {
  // biome-ignore lint/suspicious/noExplicitAny: whatever it was asked
  answer: Answer<T, any>;
  /** In the shape of what is awaited, and as wide. */
  skeleton?: ReactNode;
  /** A login that the answer asks for can't be put off. */
  loginForce?: boolean;
  /** Only a part of the page is made of it: the others stay, whatever becomes of it. */
  isPart?: boolean;
  /** What a page says where nothing came, in place of the server's words. */
  reason?: string;
  children: (data: T) => ReactNode;
}

/** A record of the server, or what stands in its place: a login, a skeleton, why it can't be seen, and a way to ask again. */
export const Answered = observer(<T,>(props: Props<T>) => {
  const { answer, skeleton, loginForce, isPart = false, children } = props;
  const { data, obstacle, isOutOfDate, reload } = answer;
  const reason = props.reason ?? answer.reason;
  const retry = () => void reload();

  const needsLogin = asksForLogin(obstacle?.code);
  const waiting = (
    <View aria-busy style={!isPart && styles.page}>
      {skeleton}
      <View style={[styles.part, !isPart && !skeleton && styles.alone]}>
        {!skeleton && <ActivityIndicator color={colors.gold} />}
        <AskAgain retry={retry} />
      </View>
    </View>
  );

  if (isPart) {
    if (data !== undefined) return children(data);
    if (!obstacle) return waiting;
    return (
      <View style={styles.part}>
        <AskAgain hasFailed reason={reason} retry={retry} />
      </View>
    );
  }

  // Nothing there can be tapped: what is awaited is the better sight.
  const isBehindLogin = needsLogin && loginForce && !!skeleton;
  return (
    <LoginWrapper resMainData={obstacle} onReLoad={retry} loginForce={loginForce}>
      {data !== undefined && children(data)}
      {data === undefined && obstacle && !isBehindLogin && (
        <FailedPage reason={reason} needsLogin={needsLogin} retry={retry} />
      )}
      {data === undefined && !obstacle && waiting}
      {isBehindLogin && skeleton}
      {isOutOfDate && <OutdatedNote reason={answer.refusal} retry={retry} />}
    </LoginWrapper>
  );
});

const styles = createStyles({
  page: { flex: 1 },
  part: { alignItems: 'center', gap: 12, padding: 24 },
  alone: { paddingTop: 120 },
});
