import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { Text } from 'react-native';
import { createStyles } from '#/framework/units';
import { Tappable } from '#/platform/Tappable';
import { commonTexts } from '#/texts/common';
import { Box } from './Box';
import { Icon } from './Icon';
import { type } from './type';

interface Props {
  title?: string;
  /** Runs when the customer closes the dialog. */
  onColse?: () => void;
  /** For content with a background of its own. */
  noBackground?: boolean;
  noClose?: boolean;
  children?: ReactNode;
}

/** A dialog with a cross in its corner. */
export const PopUp = observer(({ title, onColse, noBackground, noClose, children }: Props) => {
  return (
    <Box name={title} onClose={onColse} style={[styles.box, noBackground && styles.clear]}>
      {!!title && (
        <Text role="heading" style={styles.title}>
          {title}
        </Text>
      )}
      {children}
      {!noClose && (
        <Tappable
          aria-label={commonTexts.close}
          hitSlop={12}
          style={styles.close}
          onPress={() => onColse?.()}
        >
          <Icon src="/img/common/clousex-big.png" style={styles.closeIcon} />
        </Tappable>
      )}
    </Box>
  );
});

const styles = createStyles({
  box: {
    width: 320,
    minHeight: 100,
    // Puts the dialog 50 above the middle of the window.
    marginBottom: 100,
    padding: 16,
    borderRadius: 8,
  },
  clear: { backgroundColor: 'transparent' },
  title: {
    ...type.heading,
    marginHorizontal: 26,
    marginBottom: 12,
    textAlign: 'center',
  },
  close: { position: 'absolute', top: 16, right: 16, zIndex: 1 },
  closeIcon: { width: 18, height: 18 },
});
