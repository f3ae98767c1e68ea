import { observer } from 'mobx-react-lite';
import { useRef, useState } from 'react';
import { PasswordSheet } from '../../../../components/PasswordSheet';
import { codeLength } from '../../../../components/VerifyCodeBoxes';
import { useLang } from '../../../../store/context';
import { money } from '../../../../utils/money';

interface Props {
  price: number;
  /** Ends once the answer is known. */
  pay: (password: string) => Promise<void>;
  closePassword: () => void;
}

/** A shop has scanned the code, and the customer confirms the amount. */
export const PayPasswordPop = observer(({ price, pay, closePassword }: Props) => {
  const texts = useLang('member_code');
  const [password, setPassword] = useState('');
  const isPaying = useRef(false);

  const type = async (text: string) => {
    if (isPaying.current) return;
    setPassword(text);
    if (text.length !== codeLength || text === password) return;
    isPaying.current = true;
    await pay(text);
    isPaying.current = false;
  };

  return (
    <PasswordSheet
      title={texts.member_code_input_pwd}
      amount={money(price, 'CNY')}
      password={password}
      onType={(text) => void type(text)}
      // Whether it is paid is known only with the answer.
      onClose={() => {
        if (!isPaying.current) closePassword();
      }}
    />
  );
});
