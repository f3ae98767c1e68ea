import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { Analytics } from '#/api/analytics';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { memberNameOf } from '#/pages/member/_benefits/benefits';
import { PlainImage } from '#/platform/PlainImage';
import { Tappable } from '#/platform/Tappable';
import { useLang, useStores } from '#/store/context';
import { myTexts } from '#/texts/my';

/** Shows the member's level, the end of the paid membership, and the avatar with its pendant. */
export const MyMemberLevelCard = observer(({ pendant }: { pendant?: string }) => {
  const { user } = useStores();
  const texts = useLang('my');
  const { is_guest, star_level, level, is_renew, expire_time } = user.userInfo;

  const state = !star_level
    ? texts.member_upgrade_tips
    : is_renew
      ? myTexts.renewNow
      : expire_time && LangStore.template(myTexts.until, { date: expire_time });
  const openNebbix = () => {
    Analytics.postUserBase({ type: 'click', data: { eventId: '1.6.2.4' } });
    Navigator.to(routes.openNebbix);
  };
  const openProfile = () =>
    void user.checkLoginPipeline({ loginCallBack: () => Navigator.to(routes.personProfile) });

  return (
    <View style={styles.row}>
      <View style={styles.about}>
        <Tappable
          disabled={is_guest}
          onPress={() => Navigator.to(routes.memberBenefits)}
          style={styles.name}
        >
          <Text style={styles.nameText}>{memberNameOf(star_level)}</Text>
        </Tappable>
        {is_guest ? (
          <Tappable hitSlop={8} style={styles.login} onPress={() => void user.checkLoginPipeline()}>
            <Text style={styles.loginText}>{texts.common_auth}</Text>
          </Tappable>
        ) : (
          <View style={styles.states}>
            <Text style={styles.level}>{level}</Text>
            <Tappable hitSlop={10} style={styles.pill} onPress={openNebbix}>
              <Text style={styles.pillText}>{state}</Text>
              <Icon src="/img/my/icon_arrow.png" style={styles.arrow} />
            </Tappable>
          </View>
        )}
      </View>
      <Tappable
        aria-label={texts.member_menu_info}
        style={styles.avatarPlace}
        onPress={openProfile}
      >
        <Icon
          src={
            user.loginStatus
              ? user.avatar || '/img/my/me_img_head_login.png'
              : '/img/my/me_img_head_not_login.png'
          }
          style={styles.avatar}
        />
        {!!pendant && <PlainImage uri={pendant} style={styles.pendant} />}
      </Tappable>
    </View>
  );
});

const styles = createStyles({
  row: { flexDirection: 'row', paddingLeft: 16, paddingRight: 20, paddingVertical: 14 },
  about: { flex: 1, gap: 8 },
  name: { alignSelf: 'flex-start' },
  nameText: { ...type.heading, color: '#422A21' },
  login: {
    alignSelf: 'flex-start',
    minWidth: 76,
    paddingHorizontal: 16,
    paddingVertical: 5,
    borderRadius: 15,
    alignItems: 'center',
    backgroundColor: colors.ink,
  },
  loginText: { ...type.label, color: '#fff' },
  states: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  level: {
    ...type.mark,
    paddingHorizontal: 6,
    borderWidth: 1,
    borderColor: colors.ink,
    borderRadius: 3,
    color: colors.ink,
  },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 2,
    paddingLeft: 8,
    paddingRight: 4,
    paddingVertical: 4,
    borderRadius: 13,
    backgroundColor: '#EFEDEA',
  },
  pillText: { ...type.note, color: colors.ink },
  arrow: { width: 12, height: 12 },
  avatarPlace: { width: 70, height: 56 },
  /** Avatar and pendant extend above the card. */
  avatar: { position: 'absolute', bottom: 8, width: 70, height: 70, borderRadius: 35 },
  pendant: { position: 'absolute', left: -10, bottom: -4, width: 90, height: 112 },
});
