import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type ApiResponse, asksForLogin } from '#/api/client';
import { useFrame, useIsPageInView } from '#/framework/shown';
import { MaintainPage } from '#/kit/MaintainPage';
import { outOfSight } from '#/platform/drag';
import { useStores } from '#/store/context';
import { LoginModal } from './LoginModal';

/** The page's latest response. Decides whether the login or the maintenance page is shown. */
type Answer =
  | { resMainData?: undefined; onReLoad?: () => void }
  | {
      resMainData: ApiResponse | undefined;
      /** Runs when the customer retries a busy server, and once after each login that was needed. */
      onReLoad: () => void;
    };

type Props = Answer & {
  /** Route path of the page that this login belongs to. Default: the page it is on. */
  identityPath?: string;
  /** The login can't be dismissed when the server asks for one. */
  loginForce?: boolean;
  loading?: boolean;
  renderSkeleton?: ReactNode;
  children?: ReactNode;
};

/**
 * Wraps the content of every page that needs a logged-in customer. Scroll views belong inside, on a
 * page with `disableScroll`. Otherwise the login would appear at the end of a long page, out of
 * sight.
 */
export const LoginWrapper = observer((props: Props) => {
  const ownPath = `/${useFrame()?.path ?? ''}`;
  const { identityPath = ownPath, resMainData, loginForce = false } = props;
  const { loading = false, renderSkeleton, onReLoad, children } = props;
  const { user } = useStores();
  const [closed, setClosed] = useState<ApiResponse>();
  const answer = resMainData === closed ? undefined : resMainData;

  // Leaving the page also dismisses the login, so that it doesn't appear elsewhere.
  useEffect(
    () => () => {
      if (user.showLogin && user.currentIdentityPath === identityPath) user.loginCloseAction();
    },
    [user, identityPath],
  );

  // The customer may have logged in since, here or on another page.
  const token = user.isMember && user.getToken().token;
  const isRefused = asksForLogin(resMainData?.code);
  const isInView = useIsPageInView();
  const reloadedWith = useRef(token);
  useEffect(() => {
    if (!isRefused || !isInView || !token || reloadedWith.current === token) return;
    reloadedWith.current = token;
    onReLoad?.();
  }, [isRefused, isInView, token, onReLoad]);

  const isAnswered = !token && asksForLogin(answer?.code);
  const needsLogin = isAnswered || (user.showLogin && user.currentIdentityPath === identityPath);
  const isForced = needsLogin && (isAnswered ? loginForce : user.isForceLogin);
  const close = () => {
    setClosed(resMainData);
    user.loginCloseAction();
  };
  return (
    // Phones leave out views that only arrange others. What covers the content would then also cover
    // a header that the page draws beside it, and with it the way back.
    <View collapsable={false} style={styles.wrapper}>
      <View style={styles.wrapper} {...outOfSight(isForced)}>
        {loading && renderSkeleton}
        {children}
      </View>
      <MaintainPage result={answer} reFetchData={() => onReLoad?.()} />
      {needsLogin && <LoginModal onClose={isForced ? undefined : close} />}
    </View>
  );
});

const styles = StyleSheet.create({ wrapper: { flex: 1 } });
