import { useEffect, useState } from 'react';
import { Dialog } from './Dialog';
import { outsideText } from './outsideWords';
import { openOverlay } from './overlay';
import { phone } from './phone';
import type { Scan } from './scanner';

/** Simulates the scanner: the code comes from the phone panel, or is typed in. */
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
      title={outsideText('Camera')}
      onBack={() => onClose(null)}
      input={{ value: text, placeholder: outsideText('Text of the QR code'), onChange: setText }}
      buttons={[
        { text: outsideText('Close'), onPress: () => onClose(null) },
        {
          text: outsideText('Scan'),
          strong: true,
          onPress: () => onClose(text ? { result: text } : null),
        },
      ]}
    />
  );
}
