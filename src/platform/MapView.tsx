import { Image, StyleSheet, Text, View } from 'react-native';
import NativeMap, { Marker, UrlTile } from 'react-native-maps';
import { bubbleGap, degreesPerPoint, ground, type MapProps, type Pin, zooms } from './mapProps';
import { windowWidth } from './windowWidth';

const PinMarker = ({ pin, onPress }: { pin: Pin; onPress: () => void }) => (
  <Marker
    coordinate={pin}
    centerOffset={{ x: 0, y: -pin.height / 2 }}
    opacity={pin.opacity}
    draggable={false}
    accessibilityLabel={pin.label}
    onPress={pin.ignoresTaps ? undefined : onPress}
  >
    <Image source={{ uri: pin.icon }} style={{ width: pin.width, height: pin.height }} />
  </Marker>
);

const lineHeight = 18;
const tip = 6;

/**
 * The bubble of a pin. It is a marker of its own, because iOS opens only one callout at a time.
 */
function Bubble({ pin, onPress }: { pin: Pin; onPress: () => void }) {
  const lines = pin.bubble?.split('\n').length ?? 1;
  const bubbleHeight = lines * lineHeight + 14;
  const isBelow = pin.isBubbleBelow;
  const height = bubbleHeight + tip;
  const distance = bubbleGap + height / 2;
  return (
    <Marker
      coordinate={pin}
      centerOffset={{ x: 0, y: isBelow ? distance : -pin.height - distance }}
      zIndex={1}
      accessibilityLabel={pin.bubble}
      onPress={onPress}
    >
      {/* A marker takes its size from its first view, so phones mustn't leave this one out. */}
      <View collapsable={false} style={[styles.place, { height }, isBelow && styles.below]}>
        <View style={[styles.bubble, { height: bubbleHeight }]}>
          <Text numberOfLines={lines} style={styles.text}>
            {pin.bubble}
          </Text>
        </View>
        <View style={[styles.tip, isBelow && styles.upwards]} />
      </View>
    </Marker>
  );
}

/** The native map of iOS, covered by the app's own tiles. */
export function MapView(props: MapProps) {
  const { centre, zoom, span, tiles, pins, onPinTap, onBubbleTap, onMapTap } = props;
  const view = span
    ? {
        region: {
          ...centre,
          latitudeDelta: span,
          // Apple's zoom levels are one closer, so `maxZoomLevel` alone would let the map open too close.
          longitudeDelta: Math.max(span, windowWidth() * degreesPerPoint(zoom)),
        },
        maxZoomLevel: zoom,
      }
    : { camera: { center: centre, zoom, heading: 0, pitch: 0 }, maxZoomLevel: zooms.last };
  return (
    <NativeMap
      {...view}
      style={styles.map}
      loadingEnabled
      loadingBackgroundColor={ground}
      showsUserLocation={false}
      rotateEnabled={false}
      pitchEnabled={false}
      // Taps on markers are also reported to the map.
      onPress={({ nativeEvent }) => nativeEvent.action !== 'marker-press' && onMapTap()}
    >
      <UrlTile urlTemplate={tiles} maximumZ={zooms.last} shouldReplaceMapContent />
      {pins.map((pin) => (
        <PinMarker key={pin.key} pin={pin} onPress={() => onPinTap(pin.key)} />
      ))}
      {pins.map(
        (pin) =>
          pin.bubble !== undefined && (
            <Bubble
              key={`${pin.key} ${pin.bubble}`}
              pin={pin}
              onPress={() => onBubbleTap(pin.key)}
            />
          ),
      )}
    </NativeMap>
  );
}

const styles = StyleSheet.create({
  map: { flex: 1, backgroundColor: ground },
  place: { alignItems: 'center' },
  below: { flexDirection: 'column-reverse' },
  bubble: {
    maxWidth: 240,
    paddingHorizontal: 12,
    borderRadius: 16,
    justifyContent: 'center',
    backgroundColor: '#fff',
  },
  text: { fontSize: 13, lineHeight, fontWeight: '600', textAlign: 'center', color: '#343434' },
  tip: {
    borderTopWidth: tip,
    borderTopColor: '#fff',
    borderLeftWidth: tip,
    borderLeftColor: 'transparent',
    borderRightWidth: tip,
    borderRightColor: 'transparent',
  },
  upwards: { transform: [{ scaleY: -1 }] },
});
