import { observer } from 'mobx-react-lite';
import { Text } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { createStyles } from '#/framework/units';
import { Box } from '#/kit/Box';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';
import { myTexts } from '#/texts/my';

const choices = [
  ['exchangeCoupon', 'coupon', { type: 'coupon' }],
  ['exchangeMember', 'member', { type: 'member' }],
  ['exchangeCard', 'giftcard', { from: 'myIndex', type: 'giftCard' }],
] as const;

interface Props {
  visible: boolean;
  dismiss: () => void;
}

/** Asks what kind of code the member wants to redeem. */
export const ExchangeChooser = observer(({ visible, dismiss }: Props) => {
  if (!visible) return null;
  return (
    <Box name={myTexts.exchangeTitle} closesBeside style={styles.card} onClose={dismiss}>
      <Text role="heading" style={styles.title}>
        {myTexts.exchangeTitle}
      </Text>
      {choices.map(([name, icon, query]) => (
        <Tappable
          key={name}
          style={styles.choice}
          onPress={() => {
            dismiss();
            Navigator.to(url(routes.exchangeArea, query));
          }}
        >
          <Icon src={`/img/my/icon_pop_${icon}_new.png`} style={styles.icon} />
          <Text style={styles.text}>{myTexts[name]}</Text>
        </Tappable>
      ))}
    </Box>
  );
});

const styles = createStyles({
  card: { gap: 12 },
  title: {
    ...type.heading,
    marginBottom: 4,
    textAlign: 'center',
  },
  choice: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    borderWidth: 1,
    borderColor: colors.ink,
    borderRadius: 8,
  },
  icon: { width: 22, height: 22 },
  text: type.item,
});
