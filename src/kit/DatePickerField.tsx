import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { useLang } from '#/store/context';
import { DatePicker } from './DatePicker';

interface Props {
  /** What the customer taps. */
  children: ReactNode;
  /** "YYYY-MM-DD", or empty. */
  value: string;
  disabled?: boolean;
  onChange: (date: string) => void;
}

/** Where the wheels begin for who has chosen nothing yet: today would be taken by mistake, and for good. */
const usual = '2000-01-01';
/** Nobody younger has an account of their own. */
const youngest = 6;

/** Asks for a day of birth. */
export const DatePickerField = observer(({ children, value, disabled, onChange }: Props) => {
  const texts = useLang('common');
  return (
    <DatePicker
      name={texts.common_birthday}
      start="1949-01-01"
      end={`${new Date().getFullYear() - youngest}-12-31`}
      value={value || usual}
      disabled={disabled}
      cancelText={texts.common_cancel ?? ''}
      confirmText={texts.common_confirm ?? ''}
      onChange={onChange}
    >
      {children}
    </DatePicker>
  );
});
