import { action, observable } from 'mobx';
import { Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles, u } from '#/framework/units';
import { Blocks } from '#/kit/Blocks';
import { CardSwiper } from '#/kit/CardSwiper';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { BenefitLists } from '#/pages/member/_benefits/BenefitLists';
import { listsOf, starLevels } from '#/pages/member/_benefits/levels';
import { Page } from '#/pages/Page';

/** Highest level whose picture is bright and needs dark text. */
const lastBright = 3;

/** The six levels of the paid membership and their benefits. */
export default class BenefitIntroductionPage extends Page {
  static override settings = { disableScroll: true, backgroundColor: '#F5F6F7' };

  @observable accessor currentLevel = this.user.userInfo.star_level || 1;

  override componentDidMount() {
    this.setTitle(() => this.texts('member').member_star_benefits);
    void this.load();
  }

  private async load() {
    const isAwaited = this.awaits('level');
    const { code, data } = await this.user.refreshMemberClub();
    if (isAwaited() && code === 0 && data) this.show(data.starLevel || 1);
  }

  /** After a swipe, a late response must not change the level. */
  private swipe = (index: number) => {
    this.ignores('level');
    this.show(index + 1);
  };

  @action private show(level: number) {
    this.currentLevel = level;
  }

  private renderCard = (level: (typeof starLevels)[number]) => {
    const texts = this.texts('member');
    const color = level > lastBright ? '#fff' : colors.ink;
    return (
      <View key={level} style={styles.card}>
        <Icon src={`/img/my/member_benefits/level_${level}_bg.png`} style={styles.ground} />
        <Text style={[styles.name, { color }]}>{texts[`member_star_level${level}`]}</Text>
        <Text style={[styles.range, { color }]}>{texts[`member_star_level${level}_exp`]}</Text>
        {level === this.user.memberClub.starLevel && (
          <Text style={styles.current}>{texts.mission_center_current_level}</Text>
        )}
      </View>
    );
  };

  render() {
    const { currentLevel } = this;
    const { upgrade, starLevel } = this.user.memberClub;
    return (
      <Blocks>
        <View style={styles.cards}>
          <CardSwiper
            current={currentLevel - 1}
            itemHeight={u(160)}
            itemScale={1}
            onChange={({ detail }) => this.swipe(detail.current)}
          >
            {starLevels.map(this.renderCard)}
          </CardSwiper>
          <View style={styles.dots}>
            {starLevels.map((level) => (
              <View key={level} style={[styles.dot, level === currentLevel && styles.currentDot]} />
            ))}
          </View>
        </View>
        <BenefitLists lists={listsOf(currentLevel, upgrade || !starLevel)} />
      </Blocks>
    );
  }
}

const styles = createStyles({
  cards: { paddingVertical: 16, gap: 12, backgroundColor: '#fff' },
  card: { flex: 1, marginHorizontal: 24 },
  ground: { position: 'absolute', width: '100%', height: '100%', borderRadius: 12 },
  name: { ...type.title, margin: 20 },
  range: { ...type.note, position: 'absolute', left: 20, bottom: 20 },
  current: {
    ...type.note,
    position: 'absolute',
    top: 0,
    right: 0,
    paddingHorizontal: 10,
    borderTopRightRadius: 12,
    borderBottomLeftRadius: 12,
    overflow: 'hidden',
    lineHeight: 22,
    color: '#fff',
    backgroundColor: colors.ink,
  },
  dots: { flexDirection: 'row', justifyContent: 'center', gap: 6 },
  dot: { width: 6, height: 4, borderRadius: 2, backgroundColor: '#DDD9D4' },
  currentDot: { width: 16, backgroundColor: colors.ink },
});
