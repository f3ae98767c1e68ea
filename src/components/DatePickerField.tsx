import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { useLang } from '../store/context';
import { DatePicker } from './DatePicker';

interface Props {
  /** What the customer taps. */
  children: ReactNode;
  /** "YYYY-MM-DD"; without one the wheels begin at today. */
  value: string;
  disabled?: boolean;
  onChange: (date: string) => void;
}

/** Asks for a day of birth. */
export const DatePickerField = observer(({ children, value, disabled, onChange }: Props) => {
  const texts = useLang('common');
  return (
    <DatePicker
      start="1949-01-01"
      value={value}
      disabled={disabled}
      cancelText={texts.common_cancel ?? ''}
      confirmText={texts.common_confirm ?? ''}
      onChange={onChange}
    >
      {children}
    </DatePicker>
  );
});
