import { Icon } from '../../../../components/Icon';
import { colors } from '../../../../config/colors';
import { createStyles } from '../../../../framework/units';
import { PlainImage } from '../../../../platform/PlainImage';

const nobody = '/img/index/ic_comment_default_avatar.png';

export const Avatar = ({ uri, isSmall }: { uri?: string; isSmall?: boolean }) => {
  const style = [styles.avatar, isSmall && styles.small];
  return uri ? <PlainImage uri={uri} style={style} /> : <Icon src={nobody} style={style} />;
};

const styles = createStyles({
  avatar: { width: 40, height: 40, borderRadius: 20, backgroundColor: colors.ground },
  small: {
    width: 28,
    height: 28,
    marginRight: -8,
    borderRadius: 14,
    borderWidth: 2,
    borderColor: '#fff',
  },
});
