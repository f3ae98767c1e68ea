import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { useLang } from '#/store/context';
import { DatePicker } from './DatePicker';

interface Props {
  /** The element that opens the sheet. */
  children: ReactNode;
  /** "YYYY-MM-DD", or empty. */
  value: string;
  disabled?: boolean;
  onChange: (date: string) => void;
}

/**
 * First shown if no date is set. Today would be chosen by mistake, and birthdays can't be changed
 * later.
 */
const usual = '2000-01-01';
/** Least age of a customer. */
const youngest = 6;

/** Lets the customer choose their birthday. */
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
