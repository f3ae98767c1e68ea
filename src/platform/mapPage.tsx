'use dom';

import type { DOMProps } from 'expo/dom';
import { useEffect, useRef } from 'react';
import { BrowserMap } from './browserMap';
import type { MapProps } from './mapProps';

interface Props extends MapProps {
  dom?: DOMProps;
}

/** The map as browsers show it; on Android it runs in a web view. */
export default function MapPage(props: Props) {
  const place = useRef<HTMLDivElement>(null);
  const map = useRef<BrowserMap>(undefined);

  useEffect(() => {
    if (!place.current) return undefined;
    const opened = new BrowserMap(place.current);
    map.current = opened;
    return () => opened.close();
  }, []);

  useEffect(() => map.current?.show(props));

  return (
    <div
      ref={place}
      style={{ position: 'absolute', width: '100%', height: '100%', top: 0, left: 0 }}
    />
  );
}
