import { observer } from 'mobx-react-lite';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { Tappable } from '#/platform/Tappable';
import { TextField } from '#/platform/TextField';
import { commonTexts } from '#/texts/common';
import { FormRow, rowHeight } from './FormRow';

interface Props {
  title?: string;
  inputPlaceholder?: string;
  inputType?: 'text' | 'phone';
  onInput: (text: string) => void;
  defaultValue?: string;
  maxLength?: number;
  measure?: (text: string) => number;
  showClearBtn?: boolean;
  onClearContent?: () => void;
  showBottomBorder?: boolean;
  onFocus?: () => void;
  onBlur?: () => void;
}

export const AddressInputItem = observer((props: Props) => {
  const { title, inputPlaceholder, inputType = 'text', onInput, defaultValue = '' } = props;
  const { maxLength = 140, showClearBtn = false, onClearContent, showBottomBorder = true } = props;
  return (
    <FormRow title={title} isLast={!showBottomBorder}>
      <TextField
        aria-label={title}
        style={styles.input}
        value={defaultValue}
        maxLength={maxLength}
        measure={props.measure}
        inputMode={inputType === 'phone' ? 'tel' : 'text'}
        placeholder={inputPlaceholder}
        placeholderTextColor={colors.quiet}
        selectionColor={colors.gold}
        onChangeText={onInput}
        onFocus={props.onFocus}
        onBlur={props.onBlur}
      />
      {showClearBtn ? (
        <Tappable aria-label={commonTexts.clearText} hitSlop={12} onPress={onClearContent}>
          <Icon src="/img/index/round_close_btn.png" style={styles.clear} />
        </Tappable>
      ) : null}
    </FormRow>
  );
});

const styles = createStyles({
  input: {
    flex: 1,
    minWidth: 0,
    height: rowHeight - 2,
    padding: 0,
    fontSize: 14,
    color: colors.ink,
    outlineWidth: 0,
  },
  clear: { width: 18, height: 18 },
});
