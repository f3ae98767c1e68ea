import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { getSrc } from '#/adapter/imageUtil';
import type { StaffCard } from '#/api/records/staffCard';
import { getTemperatureList } from '#/api/shopDirectory';
import { Answered } from '#/components/Answered';
import { colors } from '#/config/colors';
import { PageScroll } from '#/framework/PageScroll';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { textStyles, type } from '#/kit/type';
import { dayText } from '#/lang/phrases';
import { Page } from '#/pages/Page';
import { PlainImage } from '#/platform/PlainImage';

/** Healthy body temperatures in degrees Celsius. Staff with others aren't at work. */
const [lowest, highest] = [35.7, 37.3];
const isHealthy = ({ temperature }: StaffCard) =>
  Number(temperature) >= lowest && Number(temperature) <= highest;

/** Day of a time such as "2020-03-05 08:30:00". */
function dayOf(updatedAt: string) {
  const [year, month, day] = updatedAt.split(' ', 1)[0]?.split('-').map(Number) ?? [];
  return year && month && day ? dayText(new Date(year, month - 1, day)) : '';
}

/** Staff of the shop with their body temperatures. */
export default class StaffCardPage extends Page {
  static override settings = { disableScroll: true, backgroundColor: colors.ground };

  private readonly cards = this.answerTo(() =>
    getTemperatureList({ shopId: this.shoppingBagStore.shop.id ?? 0 }),
  );

  override componentDidMount() {
    this.setTitle(() => this.shoppingBagStore.shop.name);
    // The shop may still be loading.
    if (this.shoppingBagStore.shop.id) void this.cards.load();
    else this.after(1000, () => void this.cards.load());
  }

  private renderCards = (cards: ReactNode) => (
    <PageScroll contentContainerStyle={styles.content}>
      <PlainImage uri={getSrc('/img/index/staff_card_banner.jpg')} style={styles.banner} />
      {cards}
    </PageScroll>
  );

  render() {
    const skeleton = this.renderCards([0, 1].map((place) => <Placeholder key={place} />));
    return (
      <Answered answer={this.cards} skeleton={skeleton}>
        {(cards) =>
          this.renderCards(
            cards.filter(isHealthy).map((card, index) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: two may have one name.
              <Card key={index} card={card} />
            )),
          )
        }
      </Answered>
    );
  }
}

const Card = ({ card }: { card: StaffCard }) => (
  <View style={styles.card}>
    <Icon
      src={card.sex === 'male' ? '/img/index/head5.png' : '/img/index/head6.png'}
      style={styles.avatar}
    />
    <View style={styles.person}>
      <Text numberOfLines={1} style={textStyles.item}>
        {card.userName}
      </Text>
      <Text numberOfLines={1} style={textStyles.note}>
        {card.position}
      </Text>
    </View>
    <View style={styles.reading}>
      <Text style={styles.temperature}>{card.temperature}℃</Text>
      <Text style={textStyles.note}>{dayOf(card.updatedAt)}</Text>
    </View>
  </View>
);

const Placeholder = () => (
  <View aria-busy style={styles.card}>
    <View style={[styles.avatar, styles.grey]} />
    <View style={styles.person}>
      <View style={[styles.grey, { width: '60%', height: 16 }]} />
      <View style={[styles.grey, { width: '35%', height: 12 }]} />
    </View>
  </View>
);

const styles = createStyles({
  content: { paddingTop: 126, paddingBottom: 126 },
  banner: { position: 'absolute', top: 0, left: 0, width: 375, height: 144 },
  card: {
    marginHorizontal: 12,
    marginBottom: 8,
    padding: 14,
    borderRadius: 10,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    backgroundColor: '#fff',
  },
  avatar: { width: 55, height: 55, borderRadius: 28, resizeMode: 'cover' },
  person: { flex: 1, gap: 6 },
  reading: { alignItems: 'flex-end', gap: 6 },
  temperature: { ...type.heading, color: '#3B7F26' },
  grey: { borderRadius: 4, backgroundColor: '#efefef' },
});
