import { observable, observableRef, runInAction } from 'mobx';
import { ScrollView, Text, View } from 'react-native';
import { getSrc } from '#/adapter/imageUtil';
import type { StaffCard } from '#/api/records/shop';
import { getTemperatureList } from '#/api/shop';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { AskAgain } from '#/kit/AskAgain';
import { Icon } from '#/kit/Icon';
import { dayText } from '#/lang/phrases';
import { Page } from '#/pages/Page';
import { PlainImage } from '#/platform/PlainImage';
import { like, listIn } from '#/utils/shape';

const soundCard = like<Partial<StaffCard>>({});

/** Degrees Celsius of a healthy person; who has others isn't at work. */
const [lowest, highest] = [35.7, 37.3];
const isHealthy = ({ temperature = 0 }: Partial<StaffCard>) =>
  Number(temperature) >= lowest && Number(temperature) <= highest;

/** The day of "2020-03-05 08:30:00", whatever the time. */
function dayOf(updatedAt = '') {
  const [year, month, day] = updatedAt.split(' ', 1)[0]?.split('-').map(Number) ?? [];
  return year && month && day ? dayText(new Date(year, month - 1, day)) : '';
}

/** Who makes the drinks, and that they are well. */
export default class StaffCardPage extends Page {
  static override settings = { disableScroll: true };

  @observable accessor isInit = false;
  @observable accessor hasFailed = false;
  @observableRef accessor cardData: Partial<StaffCard>[] = [];

  override componentDidMount() {
    void this.getCardData();
  }

  private getCardData = async (isRetry = false) => {
    const { id = 0, name = '' } = this.shoppingBagStore.shop;
    this.setTitle(name);
    // The shop may still be on its way.
    if (!id && !isRetry) return void this.after(1000, () => void this.getCardData(true));
    const isAwaited = this.awaits('staff');
    runInAction(() => {
      this.hasFailed = false;
    });
    const { code, data } = await getTemperatureList({ shopId: id });
    if (!isAwaited()) return;
    const cards = code === 0 ? listIn(data ?? [], soundCard) : undefined;
    runInAction(() => {
      this.isInit = !!cards;
      this.hasFailed = !cards;
      this.cardData = cards ?? [];
    });
  };

  render() {
    return (
      <ScrollView style={styles.page} contentContainerStyle={styles.content}>
        <PlainImage uri={getSrc('/img/index/staff_card_banner.jpg')} style={styles.banner} />
        {this.isInit ? (
          this.cardData.filter(isHealthy).map((card, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: two may have one name.
            <Card key={index} card={card} />
          ))
        ) : (
          <>
            <Placeholder />
            <Placeholder />
            <View style={styles.waiting}>
              <AskAgain hasFailed={this.hasFailed} retry={() => void this.getCardData(true)} />
            </View>
          </>
        )}
      </ScrollView>
    );
  }
}

const Card = ({ card }: { card: Partial<StaffCard> }) => (
  <View style={styles.card}>
    <Icon
      src={card.sex === 'male' ? '/img/index/head5.png' : '/img/index/head6.png'}
      style={styles.avatar}
    />
    <View style={styles.person}>
      <Text numberOfLines={1} style={styles.name}>
        {card.userName}
      </Text>
      <Text numberOfLines={1} style={styles.position}>
        {card.position}
      </Text>
    </View>
    <View style={styles.reading}>
      <Text style={styles.temperature}>{card.temperature}℃</Text>
      <Text style={styles.position}>{dayOf(card.updatedAt)}</Text>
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
  page: { flex: 1, backgroundColor: colors.ground },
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
  name: { fontSize: 16, fontWeight: '600', color: colors.ink },
  position: { fontSize: 12, color: colors.quiet },
  reading: { alignItems: 'flex-end', gap: 6 },
  temperature: { fontSize: 18, fontWeight: '600', color: '#5AA540' },
  grey: { borderRadius: 4, backgroundColor: '#efefef' },
  waiting: { marginTop: 16, marginHorizontal: 32, alignItems: 'center', gap: 14 },
});
