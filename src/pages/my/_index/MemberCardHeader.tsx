import { observer } from 'mobx-react-lite';
import { Pressable, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Navigator } from '#/adapter/navigate';
import type { GreetingInfo } from '#/api/records/membership';
import type { DefaultThemeInfo } from '#/api/records/theme';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { createStyles, u } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { PlainImage } from '#/platform/PlainImage';
import { Tappable } from '#/platform/Tappable';
import { useLang, useStores } from '#/store/context';

const [white, black, brown] = ['#FFF', '#171818', '#432A21'];

/** Background picture and text colour by level of the paid membership. */
const grounds = [
  ['vy_member_bg', brown],
  ['star_baiyin_bg', white],
  ['star_huangjin_bg', white],
  ['star_bojin_bg', white],
  ['star_zhuanshi_bg', black],
  ['star_heijin_bg', white],
  ['star_heizhuan_bg', white],
] as const;

const colorAt = (level: number) => (grounds[level] ?? grounds[0])[1];

/** Classic covers are the backgrounds of a level. */
const colorOn = ({ classic, starLevelId }: DefaultThemeInfo) =>
  classic === 1 ? colorAt(starLevelId) : white;

interface Props {
  /** The chosen cover. Without one, the card shows the background of the member's level. */
  cover?: DefaultThemeInfo;
  greeting?: GreetingInfo;
  onImage: () => void;
}

export const MemberCardHeader = observer(({ cover, greeting, onImage }: Props) => {
  const { user } = useStores();
  const texts = useLang('my');
  const themeTexts = useLang('theme');
  const { star_level, message_tab } = user.userInfo;
  const [picture] = grounds[star_level] ?? grounds[0];
  const color = cover ? colorOn(cover) : colorAt(star_level);
  const isPicture = !!cover && cover.classic !== 1;
  // A chosen picture has a fixed height and reaches under the status bar. A level's background
  // grows with the status bar to hold the text.
  const { top } = useSafeAreaInsets();
  const height = isPicture ? u(210) : top + u(140);
  return (
    <View style={[styles.card, { height }]}>
      <Pressable
        role="button"
        aria-label={themeTexts.theme_exchange_star_skin}
        style={styles.ground}
        onPress={onImage}
      >
        {cover ? (
          <PlainImage uri={cover.areaOneUrl} style={styles.picture} />
        ) : (
          <Icon src={`/img/my/${picture}.png`} style={styles.picture} />
        )}
      </Pressable>
      <View style={[styles.words, isPicture && !!greeting && styles.onPicture]}>
        <View style={styles.row}>
          <View style={styles.name}>
            <Text numberOfLines={1} style={[type.item, { color }]}>
              {greeting?.nikeName}
            </Text>
          </View>
          {user.loginStatus && !!message_tab && (
            <Tappable style={styles.messages} onPress={() => Navigator.to(routes.messageCenter)}>
              <Icon src="/img/my/icon_remind.png" style={styles.bell} />
              <Text style={styles.quantity}>
                {LangStore.template(texts.member_message_quantity, { quantity: message_tab })}
              </Text>
              <Icon src="/img/my/icon_arrow.png" style={styles.arrow} />
            </Tappable>
          )}
        </View>
        <View style={styles.greeting}>
          <Text numberOfLines={1} style={[type.note, { color }]}>
            {greeting?.greetings}
          </Text>
        </View>
      </View>
    </View>
  );
});

const styles = createStyles({
  card: { justifyContent: 'flex-end' },
  /**
   * Leaves space for the counters, which cover the bottom of the card, and for the avatar's
   * pendant.
   */
  words: {
    alignSelf: 'flex-start',
    gap: 2,
    marginLeft: 20,
    marginRight: 120,
    marginBottom: 37,
    pointerEvents: 'box-none',
  },
  /** Text on a picture gets a background, as the picture may be just as light. */
  onPicture: {
    marginLeft: 12,
    marginRight: 112,
    marginBottom: 31,
    paddingVertical: 4,
    paddingHorizontal: 8,
    borderRadius: 8,
    backgroundColor: 'rgba(52, 52, 52, 0.6)',
  },
  ground: { position: 'absolute', inset: 0 },
  picture: { width: '100%', height: '100%' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    height: 28,
    pointerEvents: 'box-none',
  },
  name: { flexShrink: 1, pointerEvents: 'none' },
  messages: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    height: 28,
    paddingHorizontal: 10,
    borderRadius: 14,
    backgroundColor: '#fff',
  },
  bell: { width: 14, height: 14 },
  quantity: { ...type.note, color: colors.ink },
  arrow: { width: 12, height: 12 },
  greeting: { pointerEvents: 'none' },
});
