import { useEffect, useRef, useState } from 'react';
import { type StyleProp, Text, type TextStyle } from 'react-native';

interface Props {
  end: number;
  duration?: number;
  style?: StyleProp<TextStyle>;
}

const tick = 16;

/** Animates a number upwards, continuing from the last value when it grows. */
export function CountUpNumber({ end, duration = 500, style }: Props) {
  const [shown, setShown] = useState(0);
  const total = useRef(0);
  useEffect(() => {
    const timer = setInterval(() => {
      total.current += (tick * end) / duration;
      const isThere = !(total.current < end);
      setShown(isThere ? end : Math.floor(total.current));
      if (isThere) clearInterval(timer);
    }, tick);
    return () => clearInterval(timer);
  }, [end, duration]);
  return <Text style={style}>{shown}</Text>;
}
