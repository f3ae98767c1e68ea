import { observer } from 'mobx-react-lite';
import { Fragment } from 'react';
import { Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { useLang } from '#/store/context';
import type { headerState } from './headerState';

interface Props extends Pick<ReturnType<typeof headerState>, 'statusList' | 'activeIndex'> {
  /** Whether the shop makes this order before others. */
  isPrior: boolean;
}

export const OrderSteps = observer(({ statusList, activeIndex, isPrior }: Props) => {
  const texts = useLang('code');
  const isLong = statusList.length > 3;
  const reached = activeIndex < 0 ? statusList.length : activeIndex;
  return (
    <View style={styles.steps}>
      {statusList.map(({ icons: [current, other], text }, index) => {
        const isCurrent = index === activeIndex;
        return (
          <Fragment key={text}>
            {index > 0 && (
              <View style={[styles.between, isLong && styles.shortBetween]}>
                <View style={[styles.way, index <= reached && styles.gone]} />
              </View>
            )}
            <View style={styles.step}>
              <Icon
                src={index <= reached ? current : other}
                style={[styles.icon, index < activeIndex && styles.done]}
              />
              <Text
                aria-current={isCurrent ? 'step' : undefined}
                maxFontSizeMultiplier={1.3}
                style={[
                  styles.name,
                  index < reached && styles.doneName,
                  isCurrent && styles.currentName,
                ]}
              >
                {texts[text]}
              </Text>
              {isPrior && index === 1 && (
                <View style={styles.prior}>
                  <Text style={styles.priorText}>{texts.take_priority}</Text>
                </View>
              )}
            </View>
          </Fragment>
        );
      })}
    </View>
  );
});

const styles = createStyles({
  steps: {
    marginBottom: 16,
    flexDirection: 'row',
    alignItems: 'flex-start',
    justifyContent: 'center',
  },
  // Wider than the icon: the names may extend below the lines between the steps.
  step: { width: 80, marginHorizontal: -24, alignItems: 'center', zIndex: 1 },
  icon: { width: 32, height: 32 },
  done: { opacity: 0.6 },
  name: { ...type.note, marginTop: 6, textAlign: 'center' },
  doneName: { color: colors.link },
  currentName: { fontWeight: '600', color: colors.ink },
  between: { width: 69, height: 32, alignItems: 'center', justifyContent: 'center' },
  shortBetween: { width: 53 },
  way: { width: '70%', height: 2, borderRadius: 1, backgroundColor: colors.line },
  gone: { backgroundColor: colors.gold },
  prior: {
    position: 'absolute',
    top: -8,
    left: 34,
    height: 13,
    paddingHorizontal: 5,
    borderRadius: 6.5,
    borderBottomLeftRadius: 0,
    justifyContent: 'center',
    backgroundColor: colors.gold,
  },
  priorText: { fontSize: 9, lineHeight: 12, fontWeight: '500', color: colors.ink },
});
