import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import type { UserInfo } from '#/api/records/member';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';
import { ProfileRow } from './ProfileRow';

const choices = ['male', 'female'] as const;

interface Props {
  value: UserInfo['sex'];
  onChangeSex: (sex: (typeof choices)[number]) => void;
}

export const SexSelector = observer(({ value, onChangeSex }: Props) => {
  const texts = useLang('profile');
  return (
    <ProfileRow label={texts.profile_sex} hasLine>
      <View role="radiogroup" aria-label={texts.profile_sex} style={styles.choices}>
        {choices.map((choice) => {
          const mark = value === choice ? 'round-black-selected' : 'round-white-unselected';
          return (
            <Tappable
              key={choice}
              role="radio"
              aria-checked={value === choice}
              style={styles.choice}
              onPress={() => onChangeSex(choice)}
            >
              <Icon src={`/img/common/${mark}.png`} style={styles.mark} />
              <Text style={styles.text}>{texts[choice]}</Text>
            </Tappable>
          );
        })}
      </View>
    </ProfileRow>
  );
});

const styles = createStyles({
  choices: {
    flex: 1,
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'flex-end',
    columnGap: 24,
  },
  choice: { flexDirection: 'row', alignItems: 'center', gap: 8, height: 58 },
  mark: { width: 20, height: 20 },
  text: { fontSize: 15, color: colors.ink },
});
