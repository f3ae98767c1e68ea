import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { asksForLogin } from '#/api/client';
import { usePageShow } from '#/framework/shown';
import { createStyles } from '#/framework/units';
import type { Answer } from '#/kit/Answer';
import { AskAgain } from '#/kit/AskAgain';
import { FailedPage } from '#/kit/FailedPage';
import { OutdatedNote } from '#/kit/OutdatedNote';
import { Spinner } from '#/kit/Spinner';
import { LoginWrapper } from './login/LoginWrapper';

interface Props<T> {
  // biome-ignore lint/suspicious/noExplicitAny: whatever it was asked
  answer: Answer<T, any>;
  /** Shown instead of the spinner while the data loads. */
  skeleton?: ReactNode;
  /** The login can't be dismissed when the server asks for one. */
  loginForce?: boolean;
  /** The data fills only a part of the page: an error doesn't cover the rest. */
  isPart?: boolean;
  /** Replaces the server's own error message. */
  reason?: string;
  /** The data is never loaded again by itself: it can't change, or loading it changes something. */
  isFinal?: boolean;
  children: (data: T) => ReactNode;
}

/** Draws the data of an `Answer`, or its loading state, its error with a retry, or the login. */
export const Answered = observer(<T,>(props: Props<T>) => {
  const { answer, skeleton, loginForce, isPart = false, isFinal = false, children } = props;
  const { data, obstacle, isOutOfDate, reload: retry } = answer;
  const reason = props.reason ?? answer.reason;
  usePageShow(() => {
    if (answer.isOld && !isFinal) void retry();
  });

  const needsLogin = asksForLogin(obstacle?.code);
  const waiting = (
    <View aria-busy style={!isPart && styles.page}>
      {skeleton}
      <View style={[styles.part, !isPart && !skeleton && styles.alone]}>
        {!skeleton && <Spinner />}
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

  // The page can't be used behind a forced login, so a skeleton looks better than an error.
  const isBehindLogin = needsLogin && loginForce && !!skeleton;
  return (
    <LoginWrapper resMainData={obstacle} onReLoad={retry} loginForce={loginForce}>
      {data !== undefined && children(data)}
      {data === undefined && obstacle && !isBehindLogin && (
        <FailedPage reason={reason} needsLogin={needsLogin} retry={retry} />
      )}
      {data === undefined && !obstacle && waiting}
      {isBehindLogin && skeleton}
      {isOutOfDate && (
        <OutdatedNote reason={answer.refusal} loadedAt={answer.loadedAt} retry={retry} />
      )}
    </LoginWrapper>
  );
});

const styles = createStyles({
  page: { flex: 1 },
  part: { alignItems: 'center', gap: 12, padding: 24 },
  alone: { paddingTop: 120 },
});
