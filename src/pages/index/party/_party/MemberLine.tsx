import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { type } from '#/kit/type';
import { useLang } from '#/store/context';
import { Avatar } from './Avatar';

interface Props {
  member: { userName?: string; userImage?: string; isMine?: boolean };
  note?: ReactNode;
  children?: ReactNode;
}

/** Heading above a member's drinks. */
export const MemberLine = observer(({ member, note, children }: Props) => {
  const { party_my } = useLang('party');
  const { userName, userImage, isMine } = member;
  return (
    <View style={styles.line}>
      <Avatar uri={userImage} />
      <View style={styles.who}>
        <View style={styles.nameLine}>
          <Text numberOfLines={1} style={styles.name}>
            {userName}
          </Text>
          {isMine && (
            <Text numberOfLines={1} style={styles.me}>
              {party_my}
            </Text>
          )}
        </View>
        {note}
      </View>
      {children}
    </View>
  );
});

const styles = createStyles({
  line: { minHeight: 40, flexDirection: 'row', alignItems: 'center', gap: 10 },
  who: { flex: 1, gap: 2 },
  nameLine: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  name: { ...type.item, flexShrink: 1 },
  me: {
    ...type.mark,
    flexShrink: 0,
    paddingHorizontal: 5,
    borderRadius: 3,
    color: '#fff',
    backgroundColor: colors.ink,
  },
});
