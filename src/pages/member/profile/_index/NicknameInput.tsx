import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Text } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { type } from '#/kit/type';
import { TextField } from '#/platform/TextField';
import { useLang } from '#/store/context';
import { cutText } from '#/utils/cutText';
import { ProfileRow } from './ProfileRow';

export const longestNickname = 11;

interface Props {
  value: string;
  onChangeNick: (text: string) => void;
}

/**
 * Nickname field. Old nicknames may exceed the limit; they are shortened unless they are edited.
 */
export const NicknameInput = observer(({ value, onChangeNick }: Props) => {
  const { profile_nick: label } = useLang('profile');
  const [editing, setEditing] = useState(false);
  return (
    <ProfileRow label={label} hasLine>
      <TextField
        aria-label={label}
        style={styles.input}
        value={editing ? value : cutText(value, longestNickname, '...')}
        maxLength={editing ? longestNickname : undefined}
        placeholder={label}
        placeholderTextColor={colors.quiet}
        selectionColor={colors.gold}
        onFocus={() => setEditing(true)}
        onBlur={() => setEditing(false)}
        onChangeText={onChangeNick}
      />
      {editing && (
        <Text style={styles.count}>
          {value.length}/{longestNickname}
        </Text>
      )}
    </ProfileRow>
  );
});

const styles = createStyles({
  input: {
    flex: 1,
    minWidth: 0,
    height: 58,
    padding: 0,
    fontSize: 15,
    color: colors.ink,
    textAlign: 'right',
  },
  count: { ...type.note, minWidth: 36, textAlign: 'right' },
});
