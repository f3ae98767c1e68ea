import { useEffect, useRef, useState } from 'react';
import { Platform } from 'react-native';
import PdfPages from './pdfPages';
import { useRenewal } from './useRenewal';

export interface PdfViewProps {
  /** An http or https address. */
  uri: string;
  onLoad?: () => void;
  onError?: (error: Error) => void;
}

/** Downloads a file as Base64. */
async function download(uri: string): Promise<string> {
  const response = await fetch(uri);
  if (!response.ok) throw new Error(`${response.status} ${uri}`);
  const file = await response.blob();
  return new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(String(reader.result).replace(/^.*,/, ''));
    reader.onerror = () => reject(reader.error);
    reader.readAsDataURL(file);
  });
}

/**
 * The app downloads the document itself, because the web view may not request files from other
 * servers.
 */
export function PdfView({ uri, onLoad, onError }: PdfViewProps) {
  const [data, setData] = useState<string>();
  const [key, onRenderProcessGone] = useRenewal(() => onError?.(new Error('The page has ended')));
  const failed = useRef(onError);
  failed.current = onError;

  useEffect(() => {
    let gone = false;
    download(uri).then(
      (file) => !gone && setData(file),
      (error) => !gone && failed.current?.(error),
    );
    return () => {
      gone = true;
    };
  }, [uri]);

  if (data === undefined) return null;
  return (
    <PdfPages
      key={key}
      data={data}
      onLoad={async () => onLoad?.()}
      onError={async (message) => onError?.(new Error(message))}
      // Android's other web view gives the page its document too late.
      dom={{ useExpoDOMWebView: Platform.OS === 'android', onRenderProcessGone }}
    />
  );
}
