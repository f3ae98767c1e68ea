import { Dimensions, type Image } from 'react-native';

/** Whether a picture is within the window, where a sheet may still cover it. */
export function isInSight(picture: Image | null) {
  const place = picture?.getBoundingClientRect();
  if (!place) return false;
  const { width, height } = Dimensions.get('window');
  // A hidden picture has no width. One that hasn't loaded may have no height yet.
  return place.bottom >= 0 && place.top < height && place.right > 0 && place.left < width;
}
