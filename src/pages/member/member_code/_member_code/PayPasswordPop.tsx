import { observer } from 'mobx-react-lite';
import { PasswordSheet } from '#/components/payment/PasswordSheet';
import { together } from '#/lang/phrases';
import { useLang } from '#/store/context';

interface Props {
  price: number;
  /**
   * Pays with the password. Returns why it was refused, or undefined if there is nothing to show in
   * the sheet.
   */
  pay: (password: string) => Promise<string | undefined>;
  closePassword: () => void;
}

/** Asks for the payment password after a shop has scanned the code. */
export const PayPasswordPop = observer(({ price, pay, closePassword }: Props) => {
  const { unit, member_code_input_pwd } = useLang('member_code');
  return (
    <PasswordSheet
      title={member_code_input_pwd}
      amount={together(unit, price)}
      pay={pay}
      onClose={closePassword}
    />
  );
});
