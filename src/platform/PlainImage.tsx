import { useContext, useEffect, useRef, useState } from 'react';
import { Image, type ImageStyle, type StyleProp } from 'react-native';
import { PageInView } from './pageInView';
import { isLineFast, takeTurn } from './pictureTurns';
import { useRetry } from './useRetry';

export interface PlainImageProps {
  uri?: string;
  style?: StyleProp<ImageStyle>;
  resizeMode?: 'cover' | 'contain' | 'stretch';
  /** The text in the picture. Screen readers skip a picture without one. */
  label?: string;
  /** Receives the picture's width divided by its height. */
  onLoad?: (proportion: number) => void;
  onError?: () => void;
}

/**
 * Whether a picture may load. On a slow line, those of the page in view take turns. `end` must be
 * called when the picture has loaded or failed.
 */
function useTurn(uri?: string) {
  const page = useContext(PageInView);
  const [started, setStarted] = useState(() => (isLineFast() ? uri : undefined));
  if (started !== uri && isLineFast()) setStarted(uri);
  const end = useRef(() => {});
  useEffect(() => {
    if (!uri || isLineFast()) return;
    let endTurn = () => {};
    const follow = (isShown: boolean) => {
      endTurn();
      if (isShown) endTurn = takeTurn(() => setStarted(uri));
      else setStarted(undefined);
    };
    const unfollow = page?.watch(follow);
    end.current = () => {
      unfollow?.();
      endTurn();
    };
    follow(page?.value ?? true);
    return () => end.current();
  }, [uri, page]);
  return { mayLoad: started === uri, end: () => end.current() };
}

/** A picture from the network. All of them share the line with the data. */
export function PlainImage({ uri, label = '', onLoad, onError, ...look }: PlainImageProps) {
  const { attempt, onError: retry } = useRetry(uri);
  const { mayLoad, end } = useTurn(uri);
  return (
    <Image
      {...look}
      key={attempt}
      source={{ uri: mayLoad ? uri : undefined }}
      alt={label}
      onLoad={({ nativeEvent: { source } }) => {
        end();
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
