import { observer } from 'mobx-react-lite';
import { PasswordSheet } from '#/components/payment/PasswordSheet';
import { useLang } from '#/store/context';
import { money } from '#/utils/money';

interface Props {
  price: number;
  /** Answers what the boxes tell, emptied: the payment isn't through, and hasn't failed. */
  pay: (password: string) => Promise<string | undefined>;
  closePassword: () => void;
}

/** A shop has scanned the code, and the customer confirms the amount. */
export const PayPasswordPop = observer(({ price, pay, closePassword }: Props) => (
  <PasswordSheet
    title={useLang('member_code').member_code_input_pwd}
    amount={money(price, 'CNY')}
    pay={pay}
    onClose={closePassword}
  />
));
