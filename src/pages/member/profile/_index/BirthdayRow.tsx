import { observer } from 'mobx-react-lite';
import { Text } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { DatePickerField } from '#/kit/DatePickerField';
import { Icon } from '#/kit/Icon';
import { useLang } from '#/store/context';
import { ProfileRow } from './ProfileRow';

interface Props {
  value: string;
  /** Default: the name of the row. */
  placeholder?: string;
  /** A saved birthday can't be changed. */
  isFixed?: boolean;
  onChangeBirthday: (date: string) => void;
}

export const BirthdayRow = observer((props: Props) => {
  const { value, placeholder, isFixed, onChangeBirthday } = props;
  const { common_birthday } = useLang('common');
  return (
    <DatePickerField value={value} disabled={isFixed} onChange={onChangeBirthday}>
      <ProfileRow label={common_birthday}>
        <Text style={[styles.date, !value && styles.empty]}>
          {value || placeholder || common_birthday}
        </Text>
        {!isFixed && <Icon src="/img/my/icon_arrow.png" style={styles.arrow} />}
      </ProfileRow>
    </DatePickerField>
  );
});

const styles = createStyles({
  date: { fontSize: 15, color: colors.ink },
  empty: { color: colors.quiet },
  arrow: { width: 16, height: 16 },
});
