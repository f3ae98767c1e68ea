import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { BrowserMap } from './browserMap';
import { ground, type MapProps } from './mapProps';

/** Until the customer has a connection again. */
const retryAfter = 3000;

/** Comes with the first map. */
async function load(isWanted: () => boolean): Promise<typeof BrowserMap | undefined> {
  while (isWanted()) {
    try {
      return (await import('./browserMap')).BrowserMap;
    } catch {
      await new Promise((resolve) => setTimeout(resolve, retryAfter));
    }
  }
  return undefined;
}

export function MapView(props: MapProps) {
  const place = useRef<View>(null);
  const [map, setMap] = useState<BrowserMap>();

  useEffect(() => {
    let isOpen = true;
    let opened: BrowserMap | undefined;
    void load(() => isOpen).then((OpenedMap) => {
      if (!OpenedMap || !isOpen) return;
      opened = new OpenedMap(place.current as unknown as HTMLElement);
      setMap(opened);
    });
    return () => {
      isOpen = false;
      opened?.close();
    };
  }, []);

  useEffect(() => map?.show(props));

  return <View ref={place} style={styles.map} />;
}

const styles = StyleSheet.create({ map: { flex: 1, backgroundColor: ground } });
