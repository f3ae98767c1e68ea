import { observer } from 'mobx-react-lite';
import { useEffect, useRef } from 'react';
import { Animated, Platform } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Navigator } from '#/adapter/navigate';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { createStyles, u } from '#/framework/units';
import { AgreementTick } from '#/kit/AgreementTick';
import { Button } from '#/kit/Button';
import { marked, together } from '#/lang/phrases';
import { outOfSight } from '#/platform/drag';
import { useLang } from '#/store/context';

interface Props {
  /** The footer is hidden until the customer has scrolled down. */
  isRaised: boolean;
  isCheck: boolean;
  onCheck: () => void;
  onOpen: () => void;
}

const height = 100;

export const OpenFooter = observer(({ isRaised, isCheck, onCheck, onOpen }: Props) => {
  const texts = useLang('wallet');
  // Includes the safe area at the lower edge of the screen.
  const hidden = u(height) + useSafeAreaInsets().bottom;
  const below = isRaised ? 0 : hidden;
  const offset = useRef(new Animated.Value(below)).current;
  useEffect(() => {
    const useNativeDriver = Platform.OS !== 'web';
    Animated.timing(offset, { toValue: below, duration: 200, useNativeDriver }).start();
  }, [offset, below]);

  return (
    <Animated.View
      {...outOfSight(!isRaised)}
      style={[styles.footer, { transform: [{ translateY: offset }] }]}
    >
      <AgreementTick
        text={together(texts.common_agree, marked('link', texts.common_wallet_charter))}
        name={together(texts.common_agree, texts.common_wallet_charter)}
        hasAgreed={isCheck}
        onAgree={onCheck}
        onRead={async () => Navigator.to(routes.protocolWallet)}
      />
      <Button aria-disabled={!isCheck} text={texts.wallet_open_wallet} onPress={onOpen} />
    </Animated.View>
  );
});

const styles = createStyles({
  footer: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    height,
    paddingTop: 10,
    paddingHorizontal: 16,
    gap: 10,
    borderTopWidth: 1,
    borderTopColor: colors.line,
    backgroundColor: '#fff',
  },
});
