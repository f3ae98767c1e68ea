import { useContext, useEffect, useRef, useState } from 'react';
import { Image, type ImageStyle, Platform, type StyleProp } from 'react-native';
import { secure } from '#/config/settings';
import { PageInView } from './pageInView';
import { loaded, mayLoadAtOnce, takePictureTurn } from './pictureTurns';
import { isInSight } from './sight';
import { usePictureRetry } from './usePictureRetry';

export interface PlainImageProps {
  uri?: string;
  style?: StyleProp<ImageStyle>;
  resizeMode?: 'cover' | 'contain' | 'stretch';
  /** The text in the picture. Screen readers skip a picture without one. */
  label?: string;
  /** Never waits. For codes that somebody is about to scan, and photos that are on the phone. */
  isUrgent?: boolean;
  /** May be taller than 2048 pixels. To save memory, Android would draw it blurred otherwise. */
  isTall?: boolean;
  /** A customer's photo in a small place. Android would keep 12 MB of it in memory otherwise. */
  isPhoto?: boolean;
  /** Receives the picture's width divided by its height. */
  onLoad?: (proportion: number) => void;
  onError?: () => void;
}

/**
 * Whether a picture may load. On a slow line, those of the page in view take turns, and each attempt
 * needs another one. `end` must be called when the picture has loaded or failed.
 */
function useTurn(attempt: string, isFree: boolean) {
  const page = useContext(PageInView);
  const [started, setStarted] = useState(isFree ? attempt : '');
  const mayLoad = started === attempt;
  if (isFree && !mayLoad) setStarted(attempt);
  const waiting = useRef<Image>(null);
  const end = useRef(() => {});
  const waits = useRef(false);
  waits.current = !isFree;
  useEffect(() => {
    if (!waits.current) return;
    let endTurn = () => {};
    const follow = (isShown: boolean) => {
      endTurn();
      // What belongs to no page lies above them, such as a sheet.
      const rank = () => (isInSight(waiting.current) ? (page ? 1 : 2) : 0);
      if (isShown) endTurn = takePictureTurn(() => setStarted(attempt), rank);
      else setStarted('');
    };
    const unfollow = page?.watch(follow);
    end.current = () => {
      unfollow?.();
      endTurn();
    };
    follow(page?.value ?? true);
    return () => end.current();
  }, [attempt, page]);
  return { mayLoad, waiting, end: () => end.current() };
}

/** A picture from the network. All of them share the line with the data. */
export function PlainImage(props: PlainImageProps) {
  const { uri, label, isUrgent, isTall, isPhoto, onLoad, onError, ...look } = props;
  const { attempt, onError: retry } = usePictureRetry(uri, isUrgent);
  const isFree = !uri || isUrgent || mayLoadAtOnce(uri);
  const { mayLoad, waiting, end } = useTurn(`${attempt} ${uri}`, isFree);
  // Screen readers of phones stop at every picture with this property, even at an empty one.
  const alt = label || undefined;
  // Without an address, Android reports that a picture has loaded, and an iPhone that it has failed. With a key of its
  // own, a late report can't be taken for one about the picture that follows.
  if (!uri || !mayLoad) return <Image {...look} key="none" ref={waiting} source={{}} alt={alt} />;
  return (
    <Image
      {...look}
      key={attempt}
      source={{ uri: secure(uri) }}
      // Before version 9, Android can't draw tall pictures in full size.
      {...(isTall && Number(Platform.Version) >= 28 && ({ resizeMethod: 'none' } as const))}
      // Android decodes up to a quarter less than it is asked for.
      {...(isPhoto && ({ resizeMethod: 'resize', resizeMultiplier: 1.5 } as const))}
      alt={alt}
      onLoad={({ nativeEvent: { source } }) => {
        end();
        if (!uri.startsWith('data:')) loaded.add(uri);
        onLoad?.(source.width / source.height);
      }}
      onError={() => {
        end();
        retry();
        onError?.();
      }}
    />
  );
}
