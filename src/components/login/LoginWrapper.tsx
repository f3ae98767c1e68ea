import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type ApiResponse, asksForLogin } from '#/api/client';
import { useFrame } from '#/framework/shown';
import { MaintainPage } from '#/kit/MaintainPage';
import { outOfSight } from '#/platform/drag';
import { useStores } from '#/store/context';
import { LoginModal } from './LoginModal';

/** The page's latest answer: when it says that a login is needed or the server is busy, that is shown. */
type Answer =
  | { resMainData?: undefined; onReLoad?: () => void }
  | {
      resMainData: ApiResponse | undefined;
      /** The customer asks a busy server again, or has logged in without leaving the page. */
      onReLoad: () => void;
    };

type Props = Answer & {
  /** Route path of the page whose login gate this is; usually the page that it stands on. */
  identityPath?: string;
  /** A login that the answer asks for can't be put off. */
  loginForce?: boolean;
  loading?: boolean;
  renderSkeleton?: ReactNode;
  children?: ReactNode;
};

/**
 * Around the content of every page that needs a customer who is logged in. What scrolls lies inside, on a page
 * with `disableScroll`: else the pop-up would stand at the end of a long page, out of sight.
 */
export const LoginWrapper = observer((props: Props) => {
  const ownPath = `/${useFrame()?.path ?? ''}`;
  const { identityPath = ownPath, resMainData, loginForce = false } = props;
  const { loading = false, renderSkeleton, onReLoad, children } = props;
  const { user } = useStores();
  const [closed, setClosed] = useState<ApiResponse>();
  const answer = resMainData === closed ? undefined : resMainData;

  // Who walks away from the login without closing it doesn't meet it elsewhere.
  useEffect(
    () => () => {
      if (user.showLogin && user.currentIdentityPath === identityPath) user.loginCloseAction();
    },
    [user, identityPath],
  );

  const isAnswered = asksForLogin(answer?.code);
  const needsLogin = isAnswered || (user.showLogin && user.currentIdentityPath === identityPath);
  const isForced = needsLogin && (isAnswered ? loginForce : user.isForceLogin);
  const forget = () => setClosed(resMainData);
  const close = () => {
    forget();
    user.loginCloseAction();
  };
  const goOn = () => {
    forget();
    onReLoad?.();
  };
  return (
    <View style={styles.wrapper}>
      <View style={styles.wrapper} {...outOfSight(isForced)}>
        {loading && renderSkeleton}
        {children}
      </View>
      <MaintainPage result={answer} reFetchData={() => onReLoad?.()} />
      {needsLogin && <LoginModal onClose={isForced ? undefined : close} onLogin={goOn} />}
    </View>
  );
});

const styles = StyleSheet.create({ wrapper: { flex: 1 } });
