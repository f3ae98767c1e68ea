import { colors } from '#/config/colors';
import { createStyles, u } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { PlainImage } from '#/platform/PlainImage';

const nobody = '/img/index/ic_comment_default_avatar.png';

interface Props {
  uri?: string;
  /** Small avatars overlap each other in a row. */
  isSmall?: boolean;
  size?: number;
}

export const Avatar = ({ uri, isSmall, size = 40 }: Props) => {
  const round = { width: u(size), height: u(size), borderRadius: u(size / 2) };
  const style = [styles.avatar, round, isSmall && styles.small];
  return uri ? <PlainImage isPhoto uri={uri} style={style} /> : <Icon src={nobody} style={style} />;
};

const styles = createStyles({
  avatar: { backgroundColor: colors.ground },
  small: {
    width: 28,
    height: 28,
    marginRight: -8,
    borderRadius: 14,
    borderWidth: 2,
    borderColor: '#fff',
  },
});
