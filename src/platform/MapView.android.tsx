import { StyleSheet } from 'react-native';
import MapPage from './mapPage';
import { ground, type MapProps } from './mapProps';

/**
 * The browser's map, in a web view. Android's own would be Google's: it takes a key, and stays empty on
 * phones without Google's services.
 */
export const MapView = (props: MapProps) => (
  <MapPage
    {...props}
    dom={{
      useExpoDOMWebView: false,
      // Else whatever lies around the map takes over as soon as a finger moves.
      nestedScrollEnabled: true,
      overScrollMode: 'never',
      style: styles.map,
    }}
  />
);

const styles = StyleSheet.create({ map: { backgroundColor: ground } });
