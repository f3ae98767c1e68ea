import { observer } from 'mobx-react-lite';
import { PasswordSheet } from '#/components/payment/PasswordSheet';
import { together } from '#/lang/phrases';
import { useLang } from '#/store/context';

interface Props {
  price: number;
  /** Answers what the boxes tell, emptied: the payment isn't through, and hasn't failed. */
  pay: (password: string) => Promise<string | undefined>;
  closePassword: () => void;
}

/** A shop has scanned the code, and the customer confirms the amount. */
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
