import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { InputBox } from '#/kit/InputBox';
import { Tappable } from '#/platform/Tappable';
import { commonTexts } from '#/texts/common';

interface Props {
  value: string;
  placeholder?: string;
  onChange: (text: string) => void;
  /** Shown at the end of the field. */
  children?: ReactNode;
}

/** Types in capitals, as codes are printed. Android would keep the line break of a copied code, unseen. */
export const CodeField = observer(({ onChange, children, ...props }: Props) => {
  return (
    <InputBox
      {...props}
      autoCapitalize="characters"
      autoComplete="off"
      autoCorrect={false}
      spellCheck={false}
      onChangeText={(text) => onChange(text.replace(/[\r\n]/g, '').toUpperCase())}
    >
      {!!props.value && (
        <Tappable aria-label={commonTexts.clearText} hitSlop={8} onPress={() => onChange('')}>
          <Icon src="/img/index/round_close_btn.png" style={styles.clear} />
        </Tappable>
      )}
      {children}
    </InputBox>
  );
});

const styles = createStyles({ clear: { width: 18, height: 18 } });
