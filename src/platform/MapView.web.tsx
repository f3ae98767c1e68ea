import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ground, type MapProps } from './mapProps';

type MapPage = typeof import('./mapPage').default;

/** Milliseconds between attempts to download the map, which fail without a connection. */
const retryAfter = 3000;

/** Downloads the map's code when the first map is shown. */
async function load(isWanted: () => boolean): Promise<MapPage | undefined> {
  while (isWanted()) {
    try {
      return (await import('./mapPage')).default;
    } catch {
      await new Promise((resolve) => setTimeout(resolve, retryAfter));
    }
  }
  return undefined;
}

export function MapView(props: MapProps) {
  const [Page, setPage] = useState<MapPage>();

  useEffect(() => {
    let isOpen = true;
    void load(() => isOpen).then((Loaded) => isOpen && setPage(() => Loaded));
    return () => {
      isOpen = false;
    };
  }, []);

  return <View style={styles.map}>{Page && <Page {...props} />}</View>;
}

const styles = StyleSheet.create({ map: { flex: 1, backgroundColor: ground } });
