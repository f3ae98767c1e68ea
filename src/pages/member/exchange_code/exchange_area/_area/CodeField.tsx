import type { ReactNode } from 'react';
import { InputBox } from '#/kit/InputBox';

interface Props {
  value: string;
  placeholder?: string;
  onChange: (text: string) => void;
  /** At its end. */
  children?: ReactNode;
}

/** Codes are printed in capitals. */
export const CodeField = ({ onChange, ...props }: Props) => (
  <InputBox
    {...props}
    autoCapitalize="characters"
    autoComplete="off"
    autoCorrect={false}
    spellCheck={false}
    onChangeText={(text) => onChange(text.toUpperCase())}
  />
);
