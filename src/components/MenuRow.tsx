import { Text, View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { createStyles, textScale } from '#/framework/units';
import { Icon, type Picture } from '#/kit/Icon';
import { Tappable } from '#/platform/Tappable';
import { useStores } from '#/store/context';

interface Props {
  content?: string;
  leftIcon?: Picture;
  showRed?: boolean;
  tipContent?: string;
  /** The page that the row opens. Without it, a tap runs `onClick`. */
  href?: string;
  onClick?: () => void;
  hasBottom?: boolean;
}

/** A row of a settings list. Asks guests to log in, except for the page of saved bank cards. */
export function MenuRow(props: Props) {
  const { content, leftIcon, showRed, tipContent, href, onClick, hasBottom = true } = props;
  const { user } = useStores();
  const isWrapping = !!tipContent && textScale() > 1;

  const press = () => {
    if (href === routes.firstData) return Navigator.to(href);
    void user.checkLoginPipeline({
      isCheckApi: false,
      loginCallBack: () => (href ? Navigator.to(href) : onClick?.()),
    });
  };

  return (
    <Tappable style={styles.row} onPress={press}>
      <View style={[styles.content, isWrapping && styles.wrapping, hasBottom && styles.line]}>
        {leftIcon && <Icon src={leftIcon} style={styles.icon} />}
        <Text style={styles.title}>{content}</Text>
        {showRed && <View style={styles.dot} />}
        <Text style={[styles.tip, isWrapping && styles.wideTip]} numberOfLines={2}>
          {tipContent}
        </Text>
        <Icon
          src="/img/my/icon_arrow.png"
          style={[styles.arrow, isWrapping && styles.arrowBeside]}
        />
      </View>
    </Tappable>
  );
}

const styles = createStyles({
  row: {
    minHeight: 60,
    paddingHorizontal: 16,
    backgroundColor: '#fff',
  },
  content: { flexGrow: 1, paddingVertical: 8, flexDirection: 'row', alignItems: 'center' },
  /** Large texts that don't fit beside each other are one below the other. */
  wrapping: { flexWrap: 'wrap', alignContent: 'center', paddingRight: 16 },
  line: { borderBottomWidth: 0.5, borderBottomColor: '#F0F2F6' },
  icon: { width: 24, height: 24, marginRight: 16 },
  title: { flexShrink: 1, fontSize: 15, color: colors.ink },
  dot: { width: 7, height: 7, borderRadius: 3.5, marginLeft: 7, backgroundColor: '#E25E5C' },
  /** Large texts wrap the title, so that a phone number or an amount stays whole. */
  tip: {
    flexShrink: 0,
    maxWidth: '60%',
    marginLeft: 'auto',
    paddingLeft: 12,
    marginRight: 4,
    fontSize: 13,
    color: colors.quiet,
    textAlign: 'right',
  },
  wideTip: { maxWidth: '90%' },
  arrow: { width: 16, height: 16 },
  arrowBeside: { position: 'absolute', right: 0 },
});
