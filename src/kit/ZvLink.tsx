import type { ReactNode } from 'react';
import { type GestureResponderEvent, Text } from 'react-native';
import { isFull, isTab, Navigator } from '#/adapter/navigate';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import {
  type NavigationFailure,
  navigateTo,
  redirectTo,
  reLaunch,
  switchTab,
} from '#/framework/stack';
import { createStyles } from '#/framework/units';
import { Tappable } from '#/platform/Tappable';

/** Props for other hosts of the shared pages. The app ignores them. */
interface OtherHosts {
  extraData?: Record<string, unknown>;
  envVersion?: string;
}

interface Props extends OtherHosts {
  /** A page with its query, or a web address. */
  href?: string;
  type?: 'to' | 'redirect' | 'tab' | 'reset' | 'back' | 'toMiniProgram';
  /** Number of pages to go back. */
  backNum?: number;
  /** What to do when the page stack is full. "none" does nothing. */
  overflow?: 'redirect' | 'reset' | 'none';
  /** Id and page of a mini-program. */
  appid?: string;
  path?: string;
  onSuccess?: () => void;
  onFail?: (failure: NavigationFailure) => void;
  onComplete?: () => void;
  onOverflow?: (failure: NavigationFailure) => void;
  onClick?: (event: GestureResponderEvent) => void;
  /** Shows `renderNode` instead of a text. */
  isNode?: boolean;
  renderNode?: ReactNode;
  children?: ReactNode;
}

const operations = { to: navigateTo, redirect: redirectTo, tab: switchTab, reset: reLaunch };

/** A link to a page, a tab, a web address or a mini-program, or back. */
export function ZvLink(props: Props) {
  const { href = '', type = 'to', backNum, overflow = 'redirect', appid = '', path = '' } = props;
  const { onSuccess, onFail, onComplete, onOverflow, onClick } = props;
  const target = href.startsWith('http') ? url(routes.webview, { url: href }) : href;

  const tryAgain = (operation: (address: string) => Promise<void>) =>
    void operation(target).then(onSuccess, () => {});

  const fail = (failure: NavigationFailure) => {
    if (failure.errMsg === isTab) tryAgain(switchTab);
    if (failure.errMsg === isFull) {
      if (overflow === 'redirect') tryAgain(redirectTo);
      if (overflow === 'reset') tryAgain(reLaunch);
      onOverflow?.(failure);
    }
    onFail?.(failure);
  };

  const open = {
    ...operations,
    toMiniProgram: async () => void (await Navigator.navigateToMiniProgram(appid, path)),
  };
  const press = (event: GestureResponderEvent) => {
    if (type === 'back') Navigator.back(backNum || 1);
    else void open[type](target).then(onSuccess, fail).then(onComplete);
    onClick?.(event);
  };

  if (props.isNode) {
    return (
      <Tappable role="link" onPress={press}>
        {props.renderNode}
      </Tappable>
    );
  }
  return (
    <Text role="link" style={styles.text} onPress={press}>
      {props.children}
    </Text>
  );
}

const styles = createStyles({
  text: { color: colors.link },
});
