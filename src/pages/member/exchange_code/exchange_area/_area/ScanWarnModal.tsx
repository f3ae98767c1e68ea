import { observer } from 'mobx-react-lite';
import { Text } from 'react-native';
import { createStyles } from '#/framework/units';
import { Box } from '#/kit/Box';
import { Button } from '#/kit/Button';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';
import { commonTexts } from '#/texts/common';

interface Props {
  scanClick: () => void;
  close: () => void;
}

/** Explains how to take a readable photo of a code. */
export const ScanWarnModal = observer(({ scanClick, close }: Props) => {
  const texts = useLang('exchange_code');
  return (
    <Box name={texts.exchange_scan_error_box_2} closesBeside style={styles.card} onClose={close}>
      <Icon src="/img/my/exchange_code/me_exchange_banner_scan_new.png" style={styles.banner} />
      <Text role="heading" style={styles.title}>
        {texts.exchange_scan_error_box_2}
      </Text>
      <Text style={styles.text}>{texts.exchange_scan_warn_box_1}</Text>
      <Button text={texts.exchange_scan_warn_box_2} onPress={scanClick} />
      <Tappable aria-label={commonTexts.close} hitSlop={12} style={styles.close} onPress={close}>
        <Icon src="/img/common/icon-close.png" style={styles.closeIcon} />
      </Tappable>
    </Box>
  );
});

const styles = createStyles({
  card: { gap: 12 },
  banner: { width: '100%', aspectRatio: 560 / 320 },
  title: { ...type.heading, textAlign: 'center' },
  text: { ...type.text, marginBottom: 8, textAlign: 'center' },
  close: { position: 'absolute', top: 14, right: 14 },
  closeIcon: { width: 18, height: 18 },
});
