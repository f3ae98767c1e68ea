import { observer } from 'mobx-react-lite';
import { PasswordSheet } from '../../../../components/PasswordSheet';
import { useLang } from '../../../../store/context';
import { money } from '../../../../utils/money';

interface Props {
  price: number;
  /** Ends once the answer is known. */
  pay: (password: string) => Promise<void>;
  closePassword: () => void;
}

/** A shop has scanned the code, and the customer confirms the amount. */
export const PayPasswordPop = observer(({ price, pay, closePassword }: Props) => (
  <PasswordSheet
    title={useLang('member_code').member_code_input_pwd}
    amount={money(price, 'CNY')}
    pay={async (password) => {
      await pay(password);
      return undefined;
    }}
    onClose={closePassword}
  />
));
