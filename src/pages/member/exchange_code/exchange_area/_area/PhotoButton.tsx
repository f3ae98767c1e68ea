import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { ActivityIndicator } from 'react-native';
import { recogniseCode } from '#/api/exchangeCode';
import type { Recognition } from '#/api/records/exchangeCode';
import { usePhotosSince } from '#/components/usePhotosSince';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';
import { exchangeTexts } from '#/texts/exchange';
import { isFirstPhotoToday, photographCard } from './photo';
import { ScanWarnModal } from './ScanWarnModal';

interface Props {
  /**
   * Called when the upload starts. Returns the handler for the result, which is undefined on
   * failure.
   */
  onPhoto: () => (read: Recognition | undefined) => void;
}

/** Takes a photo of a code and has the server read it. The page stays usable meanwhile. */
export const PhotoButton = observer(({ onPhoto }: Props) => {
  const texts = useLang('exchange_code');
  const [isExplained, setIsExplained] = useState(false);
  const [isReading, setIsReading] = useState(false);
  const close = () => setIsExplained(false);

  const read = async (path = '') => {
    const take = onPhoto();
    setIsReading(true);
    const result = await recogniseCode(path).catch(() => undefined);
    setIsReading(false);
    take(result);
  };
  usePhotosSince(([path]) => void read(path));

  const photograph = async () => {
    close();
    const path = await photographCard(texts.common_permission_denied);
    if (path) await read(path);
  };
  const scan = async () => {
    if (await isFirstPhotoToday()) setIsExplained(true);
    else await photograph();
  };

  if (isReading) {
    return <ActivityIndicator aria-label={exchangeTexts.recognising} color={colors.gold} />;
  }
  return (
    <>
      <Tappable
        aria-label={texts.exchange_scan_error_box_2}
        hitSlop={12}
        onPress={() => void scan()}
      >
        <Icon src="/img/my/exchange_camera.png" style={styles.camera} />
      </Tappable>
      {isExplained && <ScanWarnModal scanClick={() => void photograph()} close={close} />}
    </>
  );
});

const styles = createStyles({ camera: { width: 24, height: 24 } });
