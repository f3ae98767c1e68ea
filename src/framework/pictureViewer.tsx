import { useRef, useState } from 'react';
import {
  Image,
  Modal,
  PanResponder,
  Pressable,
  ScrollView,
  StyleSheet,
  Text,
  View,
} from 'react-native';
import { openOverlay } from '../platform/overlay';
import { getSystemInfoSync } from '../platform/systemInfo';

/** Shows pictures over the whole window, from the given one on; a tap or a swipe down closes them. */
export const showPictures = (urls: string[], current: string) =>
  openOverlay<void>((close) => (
    <PictureViewer urls={urls} first={Math.max(0, urls.indexOf(current))} onClose={() => close()} />
  ));

function PictureViewer({
  urls,
  first,
  onClose,
}: {
  urls: string[];
  first: number;
  onClose: () => void;
}) {
  const { windowWidth, windowHeight } = getSystemInfoSync();
  const [index, setIndex] = useState(first);
  const swipe = useRef(
    PanResponder.create({
      onMoveShouldSetPanResponder: (_, { dx, dy }) => dy > 12 && dy > 2 * Math.abs(dx),
      onPanResponderRelease: (_, { dy }) => dy > 80 && onClose(),
    }),
  ).current;
  return (
    <Modal visible transparent animationType="fade" onRequestClose={onClose}>
      <View style={styles.backdrop} {...swipe.panHandlers}>
        <ScrollView
          horizontal
          pagingEnabled
          showsHorizontalScrollIndicator={false}
          contentOffset={{ x: first * windowWidth, y: 0 }}
          scrollEventThrottle={32}
          onScroll={({ nativeEvent }) =>
            setIndex(Math.round(nativeEvent.contentOffset.x / windowWidth))
          }
        >
          {urls.map((uri) => (
            <ScrollView
              key={uri}
              maximumZoomScale={3}
              contentContainerStyle={styles.page}
              style={{ width: windowWidth }}
            >
              <Pressable role="button" aria-label="Close" onPress={onClose}>
                <Image
                  source={{ uri }}
                  resizeMode="contain"
                  style={{ width: windowWidth, height: windowHeight * 0.8 }}
                />
              </Pressable>
            </ScrollView>
          ))}
        </ScrollView>
        {urls.length > 1 && (
          <Text style={styles.count}>
            {index + 1} / {urls.length}
          </Text>
        )}
      </View>
    </Modal>
  );
}

const styles = StyleSheet.create({
  backdrop: { flex: 1, backgroundColor: '#000' },
  page: { flexGrow: 1, justifyContent: 'center' },
  count: { position: 'absolute', bottom: 48, alignSelf: 'center', color: '#fff', fontSize: 14 },
});
