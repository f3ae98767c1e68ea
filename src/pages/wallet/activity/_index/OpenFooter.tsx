import { observer } from 'mobx-react-lite';
import { useEffect, useRef } from 'react';
import { Animated, Platform, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Navigator } from '#/adapter/navigate';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { createStyles, u } from '#/framework/units';
import { Button } from '#/kit/Button';
import { Icon } from '#/kit/Icon';
import { MarkedText } from '#/kit/MarkedText';
import { type } from '#/kit/type';
import { marked, together } from '#/lang/phrases';
import { outOfSight } from '#/platform/drag';
import { Tappable } from '#/platform/Tappable';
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

  const readCharter = () => Navigator.to(routes.protocolWallet);
  return (
    <Animated.View
      {...outOfSight(!isRaised)}
      style={[styles.footer, { transform: [{ translateY: offset }] }]}
    >
      <View style={styles.agreement}>
        <Tappable
          role="checkbox"
          aria-checked={isCheck}
          aria-label={together(texts.common_agree, texts.common_wallet_charter)}
          hitSlop={12}
          onPress={onCheck}
        >
          {isCheck ? (
            <Icon src="/img/my/icon_selected.png" style={styles.box} />
          ) : (
            <View style={[styles.box, styles.empty]} />
          )}
        </Tappable>
        <Text style={styles.agree}>
          <MarkedText
            text={together(texts.common_agree, marked('charter', texts.common_wallet_charter))}
            marks={{ charter: { style: styles.charter, onPress: readCharter } }}
          />
        </Text>
      </View>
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
    paddingHorizontal: 16,
    gap: 10,
    borderTopWidth: 1,
    borderTopColor: colors.line,
    backgroundColor: '#fff',
  },
  agreement: {
    marginTop: 10,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
  },
  box: { width: 18, height: 18 },
  empty: { borderRadius: 9, borderWidth: 1, borderColor: colors.quiet },
  agree: { ...type.note, flexShrink: 1 },
  charter: { color: colors.link },
});
