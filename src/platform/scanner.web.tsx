import { useEffect, useState } from 'react';
import { Dialog } from './Dialog';
import { openOverlay } from './overlay';
import { phone } from './phone';
import type { Scan } from './scanner';

/** A code comes from the phone panel, or is typed in. */
export const scanQRCode = () =>
  openOverlay<Scan | null>((close) => <Scanner onClose={close} />, { cancelled: null });

function Scanner({ onClose }: { onClose: (scan: Scan | null) => void }) {
  const [text, setText] = useState('');
  useEffect(() => {
    phone.scanner = (result) => onClose({ result });
    return () => {
      phone.scanner = undefined;
    };
  }, [onClose]);
  return (
    <Dialog
      title="Camera"
      onBack={() => onClose(null)}
      input={{ value: text, placeholder: 'Text of the QR code', onChange: setText }}
      buttons={[
        { text: 'Close', onPress: () => onClose(null) },
        { text: 'Scan', strong: true, onPress: () => onClose(text ? { result: text } : null) },
      ]}
    />
  );
}
