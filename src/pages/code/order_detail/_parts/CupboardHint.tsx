import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { Text, View } from 'react-native';
import type { OrderRecord } from '#/api/records/order';
import { colors } from '#/config/colors';
import { on } from '#/framework/pageResults';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';

/** Hint that the drinks are in a locker. Its explanation closes at the next touch. */
export const CupboardHint = observer(({ cupboard }: Pick<OrderRecord, 'cupboard'>) => {
  const texts = useLang('code');
  const [isExplained, setIsExplained] = useState(false);
  useEffect(() => {
    const touches = on('OrderDetailTouchStart', () => setIsExplained(false));
    return () => touches.remove();
  }, []);
  const code = cupboard?.cupboard_code || '???';
  return (
    <View style={styles.place}>
      <View style={styles.bar}>
        <Icon src="/img/code/detail/ic_cupboard_tip.png" style={styles.picture} />
        <Text style={styles.text}>{texts.take_cupboard_tip1}</Text>
        <Tappable
          aria-label={texts.take_cupboard_tip1}
          aria-expanded={isExplained}
          hitSlop={12}
          style={styles.info}
          onPress={() => setIsExplained(true)}
        >
          <Icon src="/img/code/detail/ic_infomation.png" style={styles.infoIcon} />
        </Tappable>
      </View>
      {isExplained && (
        <View style={styles.bubble}>
          <View style={styles.arrow} />
          <Text role="status" style={styles.bubbleText}>
            {LangStore.template(texts.take_cupboard_tip2, { code })}
          </Text>
        </View>
      )}
    </View>
  );
});

const styles = createStyles({
  place: { marginBottom: 20, alignItems: 'center', zIndex: 2 },
  bar: {
    minHeight: 32,
    paddingHorizontal: 14,
    borderRadius: 21,
    flexDirection: 'row',
    alignItems: 'flex-end',
    backgroundColor: '#FCF6ED',
  },
  picture: { width: 56, height: 44 },
  text: {
    ...type.note,
    flexShrink: 1,
    alignSelf: 'center',
    marginVertical: 4,
    marginHorizontal: 6,
    color: colors.link,
  },
  info: { width: 20, alignSelf: 'stretch', alignItems: 'center', justifyContent: 'center' },
  infoIcon: { width: 16, height: 16 },
  bubble: {
    position: 'absolute',
    top: '100%',
    marginTop: 6,
    right: 20,
    maxWidth: 224,
    paddingHorizontal: 12,
    paddingVertical: 8,
    borderRadius: 4,
    backgroundColor: '#434343',
  },
  arrow: {
    position: 'absolute',
    top: -5,
    right: 36,
    width: 10,
    height: 10,
    transform: [{ rotate: '45deg' }],
    backgroundColor: '#434343',
  },
  bubbleText: { ...type.note, color: '#fff' },
});
