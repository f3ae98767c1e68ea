import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Text, View } from 'react-native';
import { money } from '#/adapter/money';
import type { PartyDrawMember } from '#/api/records/party';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { FoldRow } from '#/kit/FoldRow';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import type { Texts } from '#/lang/texts';
import { PlainImage } from '#/platform/PlainImage';
import { useLang } from '#/store/context';
import { Avatar } from '../_party/Avatar';
import type { Draw } from './Draw';
import { WinnerActions } from './WinnerActions';

const folded = 8;

const freeAmount = ({ winner, result }: Draw) =>
  money(winner?.free_amount ?? 0, result?.currency_type);

export const awardedText = (texts: Texts<'party'>, { winner }: Draw) =>
  [texts.party_activity_awarded_part_a, winner?.user_name, texts.party_activity_awarded_part_b]
    .filter(Boolean)
    .join(' ');

const Awarded = observer(({ draw }: { draw: Draw }) => {
  const texts = useLang('party');
  return (
    <>
      <Text style={styles.awarded}>{awardedText(texts, draw)}</Text>
      <Text style={styles.sent}>
        {texts.party_activity_sent_part_a}
        <Text style={styles.amount}>{`  ${freeAmount(draw)}  `}</Text>
        {texts.party_activity_sent_part_b}
      </Text>
    </>
  );
});

interface Props {
  draw: Draw;
  onShare: () => void;
}

export const ResultBox = observer(({ draw, onShare }: Props) => {
  const texts = useLang('party');
  const { theme, winner, others } = draw;
  const color = theme?.actThemeColor ?? colors.gold;
  return (
    <>
      <View style={styles.label}>
        <View style={[styles.sign, { backgroundColor: color }]}>
          <Icon
            src={require('../../../../../assets/img/party/drawn.png')}
            style={styles.signIcon}
          />
        </View>
        <Text style={[styles.labelText, { color }]}>{texts.party_activity_draw}</Text>
      </View>
      <View style={[styles.box, { borderColor: color }]}>
        <PlainImage uri={theme?.lotteryResultHeadGit} style={styles.header} />
        {draw.isWon ? (
          <View style={styles.content}>
            <Avatar uri={winner?.user_image} size={80} />
            <Awarded draw={draw} />
            {winner?.is_mine && <WinnerActions draw={draw} onShare={onShare} />}
            {others.length > 0 && <Others members={others} />}
          </View>
        ) : (
          <View style={styles.content}>
            <PlainImage uri={theme?.noWinLotteryGit} style={styles.nobody} />
            <Text style={styles.sent}>{texts.party_activity_not_winning_tips}</Text>
          </View>
        )}
      </View>
    </>
  );
});

const Others = observer(({ members }: { members: PartyDrawMember[] }) => {
  const { party_activity_not_winning } = useLang('party');
  const { sett_list_open, sett_list_close } = useLang('settlement');
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <Text style={styles.heading}>{party_activity_not_winning}</Text>
      <View style={styles.grid}>
        {(isOpen ? members : members.slice(0, folded)).map(({ user_id, user_image, user_name }) => (
          <View key={user_id ?? user_name} style={styles.cell}>
            <Avatar uri={user_image} size={50} />
            <Text numberOfLines={1} style={styles.name}>
              {user_name}
            </Text>
          </View>
        ))}
      </View>
      {members.length > folded && (
        <FoldRow
          isOpen={isOpen}
          onPress={() => setIsOpen(!isOpen)}
          more={sett_list_open}
          less={sett_list_close}
        />
      )}
    </>
  );
});

const styles = createStyles({
  label: { marginVertical: 16, flexDirection: 'row', justifyContent: 'center', gap: 6 },
  sign: {
    width: 20,
    height: 20,
    borderRadius: 10,
    alignItems: 'center',
    justifyContent: 'center',
  },
  signIcon: { width: 12, height: 12 },
  labelText: type.label,
  box: {
    width: 335,
    alignSelf: 'center',
    borderWidth: 2,
    borderRadius: 8,
    overflow: 'hidden',
    backgroundColor: '#fff',
  },
  header: { width: 335, height: 51 },
  content: { paddingHorizontal: 12, paddingVertical: 24, alignItems: 'center' },
  awarded: { ...type.item, marginTop: 12, textAlign: 'center' },
  // Phones make a line as high as its first or last part, and would cut off the amount.
  sent: { ...type.text, lineHeight: type.heading.lineHeight, marginTop: 6, textAlign: 'center' },
  amount: { ...type.heading, color: colors.red },
  nobody: { width: 100, height: 100 },
  heading: { ...type.note, marginTop: 24 },
  grid: { marginTop: 12, flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center' },
  cell: { width: 74, marginBottom: 12, alignItems: 'center', gap: 4 },
  name: { ...type.note, maxWidth: 70 },
});
