'use dom';

// What the reader needs and web views of older phones lack: it must be there before the reader is imported.
import 'core-js/modules/es.array.at';
import 'core-js/modules/es.object.has-own';
import 'core-js/modules/es.string.replace-all';
import 'core-js/modules/web.structured-clone';
import type { DOMProps } from 'expo/dom';
import { getDocument, type PDFPageProxy } from 'pdfjs-dist/legacy/build/pdf.mjs';
// Once imported, the worker runs in this thread and isn't loaded from an address.
import 'pdfjs-dist/legacy/build/pdf.worker.mjs';
import { useEffect, useRef, useState } from 'react';

interface Props {
  /** Address of the document; not needed with `data`. */
  uri?: string;
  /** The document itself, in Base64. */
  data?: string;
  onLoad?: () => Promise<void>;
  onError?: (message: string) => Promise<void>;
  dom?: DOMProps;
}

const bytesOf = (base64: string) => Uint8Array.from(atob(base64), (char) => char.charCodeAt(0));

/**
 * Downloads the document. The reader's own download would throw if the customer leaves meanwhile.
 */
async function download(uri: string): Promise<Uint8Array> {
  const response = await fetch(uri);
  if (!response.ok) throw new Error(`${response.status} ${uri}`);
  return new Uint8Array(await response.arrayBuffer());
}

/**
 * The pages of a PDF in a column, as wide as the window. Rendered by a browser; phones use a web
 * view.
 */
export default function PdfPages({ uri = '', data, onLoad, onError }: Props) {
  const [pages, setPages] = useState<PDFPageProxy[]>([]);
  const told = useRef({ onLoad, onError });
  told.current = { onLoad, onError };

  useEffect(() => {
    let gone = false;
    let task: ReturnType<typeof getDocument> | undefined;
    const load = async () => {
      const bytes = data === undefined ? await download(uri) : bytesOf(data);
      if (gone) return;
      task = getDocument({ data: bytes, verbosity: 0 });
      const document = await task.promise;
      const numbers = Array.from({ length: document.numPages }, (_, index) => index + 1);
      const loaded = await Promise.all(numbers.map((number) => document.getPage(number)));
      if (gone) return;
      setPages(loaded);
      void told.current.onLoad?.();
    };
    load().catch((error) => {
      if (!gone) void told.current.onError?.(String(error));
    });
    return () => {
      gone = true;
      task?.destroy().catch(() => {});
    };
  }, [uri, data]);

  return (
    <div style={styles.pages}>
      {pages.map((page) => (
        <PdfPage
          key={page.pageNumber}
          page={page}
          onError={(error) => void onError?.(String(error))}
        />
      ))}
    </div>
  );
}

/** Pixels of a page that isn't drawn. Older web views take the page's proportions from its pixels. */
const blankWidth = 60;

/**
 * A page that is only drawn while it is near the window: a long document would need more memory
 * than a phone has.
 */
function PdfPage({ page, onError }: { page: PDFPageProxy; onError: (error: unknown) => void }) {
  const canvas = useRef<HTMLCanvasElement>(null);
  const [near, setNear] = useState(false);
  const [text, setText] = useState('');
  const failed = useRef(onError);
  failed.current = onError;
  const { width, height } = page.getViewport({ scale: 1 });
  const blankHeight = (blankWidth * height) / width;

  useEffect(() => {
    if (!canvas.current) return;
    const observer = new IntersectionObserver(
      (entries) => setNear(entries.some(({ isIntersecting }) => isIntersecting)),
      { root: canvas.current.parentElement, rootMargin: '100%' },
    );
    observer.observe(canvas.current);
    return () => observer.disconnect();
  }, []);

  useEffect(() => {
    const target = canvas.current;
    if (!near || !target) return;
    const scale = (target.clientWidth * window.devicePixelRatio) / width;
    const viewport = page.getViewport({ scale });
    target.width = viewport.width;
    target.height = viewport.height;
    const drawing = page.render({ canvas: target, viewport });
    const read = async () => {
      const { items } = await page.getTextContent();
      setText(items.map((item) => ('str' in item ? item.str : '')).join(' '));
    };
    let left = false;
    Promise.all([drawing.promise, read()]).catch((error) => {
      if (!left) failed.current(error);
    });
    return () => {
      left = true;
      drawing.cancel();
      target.width = blankWidth;
      target.height = blankHeight;
    };
  }, [near, page, width, blankHeight]);

  return (
    <canvas
      ref={canvas}
      width={blankWidth}
      height={blankHeight}
      role="img"
      aria-label={text || `${page.pageNumber}`}
      style={{
        display: 'block',
        width: '100%',
        aspectRatio: `${width} / ${height}`,
        marginBottom: 8,
        background: '#fff',
      }}
    />
  );
}

/** Without `inset`, which older web views don't know. */
const styles = {
  pages: {
    position: 'absolute',
    top: 0,
    left: 0,
    width: '100%',
    height: '100%',
    overflowY: 'auto',
    background: '#F4F3F1',
  },
} as const;
