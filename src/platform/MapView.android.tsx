import { StyleSheet } from 'react-native';
import MapPage from './mapPage';
import { ground, type MapProps } from './mapProps';
import { useRenewal } from './useRenewal';

/**
 * The browser's map in a web view. Android's native map is Google's, which needs a key and stays
 * empty on phones without Google's services.
 */
export function MapView(props: MapProps) {
  const [key, onRenderProcessGone] = useRenewal();
  return <MapPage key={key} {...props} dom={{ style: styles.map, onRenderProcessGone }} />;
}

const styles = StyleSheet.create({ map: { backgroundColor: ground } });
