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
import { type TouchEvent, useEffect, useMemo, useRef, useState } from 'react';

interface Props {
  /** Address of the document; not needed with `data`. */
  uri?: string;
  /** The document itself, in Base64. */
  data?: string;
  onLoad?: () => Promise<void>;
  onError?: (message: string) => Promise<void>;
  dom?: DOMProps;
}

/**
 * Folder with what only some documents need: maps of Chinese and Japanese characters, and decoders
 * of scanned pages, which work since Chromium 91. `scripts/assets.ts` fills it.
 */
const supplements = `${process.env.EXPO_BASE_URL || '/'}pdf/`;

const bytesOf = (base64: string) => Uint8Array.from(atob(base64), (char) => char.charCodeAt(0));

/**
 * Downloads the document. The reader's own download would throw if the customer leaves meanwhile.
 */
async function download(uri: string): Promise<Uint8Array> {
  const response = await fetch(uri);
  if (!response.ok) throw new Error(`${response.status} ${uri}`);
  return new Uint8Array(await response.arrayBuffer());
}

/** How much two fingers can enlarge the pages. */
const largest = 5;

/**
 * Lets two fingers enlarge the pages, as phones' web views don't do it for this page. `zoom` is how
 * large they are since a finger was lifted. The listeners belong to the element that scrolls.
 */
function usePinch() {
  const [zoom, setZoom] = useState(1);

  const listeners = useMemo(() => {
    let size = 1;
    /** The fingers' distance and the place between them, measured in pages that aren't enlarged. */
    let start: { apart: number; x: number; y: number } | undefined;
    const follow = ({ currentTarget: frame, touches: { 0: a, 1: b } }: TouchEvent<HTMLElement>) => {
      if (!a || !b) {
        start = undefined;
        setZoom(size);
        return;
      }
      const { left, top } = frame.getBoundingClientRect();
      const apart = Math.hypot(a.clientX - b.clientX, a.clientY - b.clientY);
      const x = (a.clientX + b.clientX) / 2 - left;
      const y = (a.clientY + b.clientY) / 2 - top;
      start ??= {
        apart: apart / size,
        x: (frame.scrollLeft + x) / size,
        y: (frame.scrollTop + y) / size,
      };
      size = Math.min(largest, Math.max(1, apart / start.apart));
      frame.style.setProperty('--zoom', `${size}`);
      frame.scrollTo(start.x * size - x, start.y * size - y);
    };
    return { onTouchStart: follow, onTouchMove: follow, onTouchEnd: follow, onTouchCancel: follow };
  }, []);

  return { zoom, listeners };
}

/**
 * The pages of a PDF in a column, as wide as the window. Rendered by a browser; phones use a web
 * view.
 */
export default function PdfPages({ uri = '', data, onLoad, onError }: Props) {
  const { zoom, listeners } = usePinch();
  /** A browser that has enlarged the whole app keeps two fingers, to make it small again. */
  const [isOwn] = useState(() => (window.visualViewport?.scale ?? 1) < 1.01);
  const touchAction = isOwn ? 'pan-x pan-y' : undefined;
  const [pages, setPages] = useState<PDFPageProxy[]>([]);
  const told = useRef({ onLoad, onError });
  told.current = { onLoad, onError };

  useEffect(() => {
    let gone = false;
    let task: ReturnType<typeof getDocument> | undefined;
    const load = async () => {
      const bytes = data === undefined ? await download(uri) : bytesOf(data);
      if (gone) return;
      task = getDocument({
        data: bytes,
        cMapUrl: supplements,
        wasmUrl: supplements,
        verbosity: 0,
      });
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
    <div style={{ ...styles.pages, touchAction }} {...(isOwn && listeners)}>
      {pages.map((page) => (
        <PdfPage
          key={page.pageNumber}
          page={page}
          zoom={zoom}
          onError={(error) => void onError?.(String(error))}
        />
      ))}
    </div>
  );
}

/** Pixels of a page that isn't drawn. Older web views take the page's proportions from its pixels. */
const blankWidth = 60;

/** Pixels of an enlarged page. More would need too much memory. */
const mostPixels = 5e6;

interface PageProps {
  page: PDFPageProxy;
  zoom: number;
  onError: (error: unknown) => void;
}

/**
 * A page that is only drawn while it is near the window: a long document would need more memory
 * than a phone has.
 */
function PdfPage({ page, zoom, onError }: PageProps) {
  const canvas = useRef<HTMLCanvasElement>(null);
  /** Width of the picture in pixels, once it is complete. */
  const drawn = useRef(0);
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
    const sharp = (target.clientWidth * window.devicePixelRatio) / width;
    const most = Math.max(sharp / zoom, Math.sqrt(mostPixels / (width * height)));
    const viewport = page.getViewport({ scale: Math.min(sharp, most) });
    if (drawn.current === viewport.width) return;
    // A complete picture stays until the next one is complete, too.
    const picture = drawn.current ? document.createElement('canvas') : target;
    picture.width = viewport.width;
    picture.height = viewport.height;
    const drawing = page.render({ canvas: picture, viewport });
    let left = false;
    const draw = async () => {
      try {
        await drawing.promise;
        if (left) return;
        drawn.current = viewport.width;
        if (picture === target) return;
        target.width = picture.width;
        target.height = picture.height;
        target.getContext('2d')?.drawImage(picture, 0, 0);
      } catch (error) {
        if (!left) failed.current(error);
      } finally {
        // iPhones draw nothing more once all pictures, even forgotten ones, fill 256 MB.
        if (picture !== target) picture.width = 0;
      }
    };
    void draw();
    return () => {
      left = true;
      drawing.cancel();
    };
  }, [near, zoom, page, width, height]);

  useEffect(() => {
    const target = canvas.current;
    if (!near || !target) return;
    let left = false;
    const read = async () => {
      const { items } = await page.getTextContent();
      setText(items.map((item) => ('str' in item ? item.str : '')).join(' '));
    };
    read().catch((error) => {
      if (!left) failed.current(error);
    });
    return () => {
      left = true;
      drawn.current = 0;
      target.width = blankWidth;
      target.height = blankHeight;
    };
  }, [near, page, blankHeight]);

  return (
    <canvas
      ref={canvas}
      width={blankWidth}
      height={blankHeight}
      role="img"
      aria-label={text || `${page.pageNumber}`}
      style={{
        display: 'block',
        width: 'calc(100% * var(--zoom, 1))',
        aspectRatio: `${width} / ${height}`,
        marginBottom: 'calc(8px * var(--zoom, 1))',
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
