import { CameraView } from 'expo-camera';
import { useRef } from 'react';
import { StyleSheet, Text } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Layer } from './Layer';
import { openOverlay } from './overlay';
import { Tappable } from './Tappable';

export interface Scan {
  result: string;
}

/**
 * Resolves with the first QR code that the camera sees, or with null if the customer closes the
 * scanner.
 */
export const scanQRCode = () =>
  openOverlay<Scan | null>((close) => <Scanner onClose={close} />, { cancelled: null });

function Scanner({ onClose }: { onClose: (scan: Scan | null) => void }) {
  const done = useRef(false);
  const top = useSafeAreaInsets().top + 8;
  const finish = (scan: Scan | null) => {
    if (done.current) return;
    done.current = true;
    onClose(scan);
  };
  return (
    <Layer onClose={() => finish(null)}>
      <CameraView
        style={StyleSheet.absoluteFill}
        barcodeScannerSettings={{ barcodeTypes: ['qr'] }}
        onBarcodeScanned={({ data }) => finish({ result: data })}
      />
      <Tappable aria-label="Close" style={[styles.close, { top }]} onPress={() => finish(null)}>
        <Text style={styles.cross}>×</Text>
      </Tappable>
    </Layer>
  );
}

const styles = StyleSheet.create({
  close: {
    position: 'absolute',
    left: 20,
    width: 40,
    height: 40,
    borderRadius: 20,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0, 0, 0, 0.4)',
  },
  cross: { color: '#fff', fontSize: 26, lineHeight: 30 },
});
