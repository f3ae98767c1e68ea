import { StyleSheet } from 'react-native';
import MapPage from './mapPage';
import { ground, type MapProps } from './mapProps';

/**
 * The browser's map in a web view. Android's native map is Google's, which needs a key and stays
 * empty on phones without Google's services.
 */
export const MapView = (props: MapProps) => <MapPage {...props} dom={{ style: styles.map }} />;

const styles = StyleSheet.create({ map: { backgroundColor: ground } });
