import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';

interface Props {
  score: number | string;
  onPoints: () => void;
  onCode: () => void;
}

export const MemberRow = observer(({ score, onPoints, onCode }: Props) => {
  const texts = useLang('home');
  return (
    <View style={styles.row}>
      <Tappable style={styles.points} onPress={onPoints}>
        <Text style={styles.title}>
          {texts.home_mypoint} <Text style={styles.score}>{score}</Text>
        </Text>
        <Text style={styles.text}>{texts.home_pointtips}</Text>
      </Tappable>
      <View style={styles.divider} />
      <Tappable style={styles.code} onPress={onCode}>
        <Icon src="/img/home/home_icon_erweima.png" style={styles.icon} />
        <Text style={styles.codeText}>{texts.home_code}</Text>
      </Tappable>
    </View>
  );
});

const styles = createStyles({
  row: { flexDirection: 'row', alignItems: 'center', minHeight: 50 },
  points: { flex: 1, gap: 2, paddingHorizontal: 6 },
  title: { ...type.item, fontWeight: '600' },
  score: { color: colors.link },
  text: type.note,
  codeText: { ...type.note, textAlign: 'center' },
  divider: { width: 1, height: 26, backgroundColor: '#DDD9D4' },
  code: { alignItems: 'center', gap: 3, minWidth: 88, maxWidth: '40%', paddingHorizontal: 10 },
  icon: { width: 22, height: 22 },
});
