import { useEffect, useRef, useState } from 'react';
import type { PdfViewProps } from './PdfView';

type Pages = typeof import('./pdfPages').default;

/** The reader is large, so it is only downloaded with the first document. */
export function PdfView({ uri, onLoad, onError }: PdfViewProps) {
  const [Pages, setPages] = useState<Pages>();
  const failed = useRef(onError);
  failed.current = onError;

  useEffect(() => {
    import('./pdfPages').then(
      (module) => setPages(() => module.default),
      (error) => failed.current?.(error),
    );
  }, []);

  if (!Pages) return null;
  return (
    <Pages
      uri={uri}
      onLoad={async () => onLoad?.()}
      onError={async (message) => onError?.(new Error(message))}
    />
  );
}
