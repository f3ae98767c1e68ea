import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';
import { type MyCards, tabs } from './MyCards';

/** Tabs for active and inactive cards, with a link to add a printed card. */
export const CardTabs = observer(({ cards }: { cards: MyCards }) => {
  const texts = useLang('vopp');
  const { data } = cards.answer;
  const titles = [
    { tab: tabs.usable, name: texts.vopp_card_usable, count: data?.usable.length },
    { tab: tabs.waiting, name: texts.vopp_card_unactive, count: data?.waitingCount },
  ];
  const exchange = url(routes.exchangeArea, { from: 'myGiftCard', type: 'giftCard' });
  return (
    <View style={styles.head}>
      <View role="tablist" style={styles.tabs}>
        {titles.map(({ tab, name, count = 0 }) => {
          const isCurrent = cards.tab === tab;
          return (
            <Tappable
              key={tab}
              role="tab"
              aria-selected={isCurrent}
              hitSlop={6}
              style={[styles.tab, isCurrent && styles.current]}
              onPress={() => cards.choose(tab)}
            >
              <Text style={[styles.name, isCurrent && styles.currentName]}>
                {name}({count})
              </Text>
              {tab === tabs.waiting && cards.hasNews && <View style={styles.dot} />}
            </Tappable>
          );
        })}
      </View>
      <Tappable role="link" hitSlop={8} style={styles.add} onPress={() => Navigator.to(exchange)}>
        <Icon src="/img/my/icon_giftcard.png" style={styles.icon} />
        <Text style={styles.addText}>{texts.vopp_card_physical_exchange}</Text>
      </Tappable>
    </View>
  );
});

const styles = createStyles({
  head: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 8,
    paddingVertical: 12,
    paddingHorizontal: 16,
  },
  tabs: { flexGrow: 1, maxWidth: '100%', flexDirection: 'row', flexWrap: 'wrap', gap: 4 },
  tab: { minHeight: 32, justifyContent: 'center', paddingHorizontal: 12, borderRadius: 16 },
  current: { backgroundColor: colors.ink },
  name: { ...type.label, color: colors.quiet },
  currentName: { color: '#fff' },
  dot: {
    position: 'absolute',
    top: 4,
    right: 5,
    width: 7,
    height: 7,
    borderRadius: 4,
    backgroundColor: colors.red,
  },
  add: { flexDirection: 'row', alignItems: 'center', gap: 4, flexShrink: 1, minHeight: 32 },
  icon: { width: 16, height: 16 },
  addText: { ...type.note, flexShrink: 1, color: colors.link },
});
