import {
  type Coords,
  type DoneCallback,
  divIcon,
  type LatLngExpression,
  Map as LeafletMap,
  latLng,
  latLngBounds,
  layerGroup,
  type Marker,
  marker,
  TileLayer,
} from 'leaflet';
import { bubbleGap, ground, type MapProps, type Pin, type Position, zooms } from './mapProps';

/** Milliseconds that a pin takes to glide to a new position. */
const glide = 800;

/** Duration of a zoom in milliseconds. */
const zoomTime = 250;

/** The styles that the map library needs, and those of pins and bubbles. */
const style = `
.leaflet-container { position: absolute; width: 100%; height: 100%; overflow: hidden; isolation: isolate; background: ${ground}; outline-offset: -2px; -webkit-tap-highlight-color: transparent; user-select: none; -webkit-user-select: none; cursor: grab; touch-action: none; }
.leaflet-container.leaflet-dragging, .leaflet-dragging .leaflet-container { cursor: grabbing; }
.leaflet-pane, .leaflet-tile, .leaflet-tile-container, .leaflet-layer, .leaflet-marker-icon { position: absolute; left: 0; top: 0; }
.leaflet-tile { max-width: none; visibility: hidden; pointer-events: none; }
.leaflet-tile-loaded { visibility: inherit; }
.leaflet-tile-container { pointer-events: none; }
.leaflet-tile-pane { z-index: 1; }
.leaflet-marker-pane { z-index: 2; }
.leaflet-zoom-animated { transform-origin: 0 0; }
.map-glides .leaflet-marker-icon { transition: transform ${glide}ms ease-in-out; }
.leaflet-zoom-anim .leaflet-zoom-animated { transition: transform ${zoomTime}ms cubic-bezier(0, 0, .25, 1); }
.leaflet-zoom-anim .leaflet-tile, .leaflet-pan-anim .leaflet-tile { transition: none; }
.leaflet-zoom-anim .leaflet-zoom-hide { visibility: hidden; }
.map-pin, .map-bubble { position: absolute; bottom: 0; left: 0; transform: translateX(-50%); padding: 0; border: 0; background: none; font: inherit; }
button.map-pin, button.map-bubble { cursor: pointer; }
.map-pin img { display: block; filter: drop-shadow(0 2px 2px rgba(70, 50, 20, .28)); }
.map-bubble { max-width: 240px; padding: 7px 13px; border-radius: 17px; background: #fff; box-shadow: 0 2px 10px rgba(70, 50, 20, .24); color: #343434; font: 600 13px/18px -apple-system, "PingFang SC", "Hiragino Sans", "Noto Sans CJK SC", sans-serif; white-space: pre; text-align: center; animation: map-bubble .16s ease-out; }
.map-bubble span { display: block; overflow: hidden; text-overflow: ellipsis; }
.map-bubble::after { content: ""; position: absolute; left: 50%; bottom: -5px; width: 11px; height: 11px; margin-left: -5.5px; background: #fff; border-radius: 2px; transform: rotate(45deg); }
.map-bubble.is-below { top: ${bubbleGap + 4}px; bottom: auto; }
.map-bubble.is-below::after { top: -5px; bottom: auto; }
@keyframes map-bubble { from { opacity: 0; translate: 0 4px; } }
`;

function addStyle() {
  const id = 'map-style';
  if (document.getElementById(id)) return;
  const element = document.createElement('style');
  element.id = id;
  element.textContent = style;
  document.head.append(element);
}

/** Retries tiles that failed to load, waiting longer each time. */
class RetryingTiles extends TileLayer {
  override createTile(coords: Coords, done: DoneCallback) {
    const tile = super.createTile(coords, done) as HTMLImageElement;
    let attempts = 0;
    tile.addEventListener('error', () => {
      attempts += 1;
      const { src } = tile;
      if (attempts < 6)
        setTimeout(() => tile.isConnected && Object.assign(tile, { src }), 1000 * attempts);
    });
    return tile;
  }
}

/** Creates the element of a pin or bubble: a button if it can be tapped. */
function element(name: string, isButton: boolean, content: HTMLElement) {
  const made = document.createElement(isButton ? 'button' : 'div');
  made.className = name;
  made.append(content);
  return made;
}

function picture({ icon, width, height, opacity = 1 }: Pin) {
  const image = document.createElement('img');
  Object.assign(image, { src: icon, width, height, alt: '', draggable: false });
  image.style.opacity = String(opacity);
  return image;
}

/** A pin, or its bubble. */
interface Part {
  name: string;
  pin: Pin;
  /** Describes the appearance. When it changes, the element is created anew. */
  look: string;
  zIndexOffset: number;
  isTapped: boolean;
  onTap: () => void;
  make: () => HTMLElement;
  /** Updates the texts of the element, which may change without creating it anew. */
  write: (html: HTMLElement) => void;
}

interface ShownPart {
  look: string;
  html: HTMLElement;
  marker: Marker;
}

const at = ({ latitude, longitude }: Position): LatLngExpression => [latitude, longitude];

/**
 * A map in a browser. `show` only applies what has changed since the last call, so that the
 * customer's own moves stay.
 */
export class BrowserMap {
  private readonly element = document.createElement('div');
  private readonly map: LeafletMap;
  private readonly pins = layerGroup();
  private readonly shown = new Map<string, ShownPart>();
  private readonly sizes: ResizeObserver;
  private tiles?: TileLayer;
  private props?: MapProps;
  private isPlaced = false;
  private isOpened = false;
  private leaving?: ReturnType<typeof setTimeout>;
  private gliding?: ReturnType<typeof setTimeout>;
  /** What was shown last, as JSON. */
  private last = { view: '', pins: '', tiles: '' };

  constructor(place: HTMLElement) {
    addStyle();
    place.append(this.element);
    this.map = new LeafletMap(this.element, {
      zoomControl: false,
      attributionControl: false,
      minZoom: zooms.first,
      maxZoom: zooms.last,
      keyboard: true,
    });
    this.pins.addTo(this.map);
    this.map.on('click', () => this.props?.onMapTap());
    // Otherwise pins would fly across the window when the map is redrawn.
    this.map.on('viewreset', () => this.endGlide());
    this.sizes = new ResizeObserver(() => this.fit());
    this.sizes.observe(place);
  }

  show(props: MapProps) {
    this.props = props;
    const { centre, zoom, span, pins, tiles } = props;
    this.ifNew('tiles', tiles, () => this.showTiles(tiles));
    this.ifNew('view', [centre, zoom, span], () => this.go());
    this.ifNew('pins', pins, () => this.showPins(pins));
  }

  close() {
    clearTimeout(this.leaving);
    clearTimeout(this.gliding);
    this.sizes.disconnect();
    this.element.remove();
    // A running zoom can't be stopped, and needs the map until it ends.
    setTimeout(() => this.map.remove(), 2 * zoomTime);
  }

  private ifNew(name: keyof BrowserMap['last'], value: unknown, change: () => void) {
    const text = JSON.stringify(value);
    if (this.last[name] === text) return;
    this.last[name] = text;
    change();
  }

  private showTiles(address: string) {
    this.tiles?.remove();
    this.tiles = new RetryingTiles(address, { minZoom: zooms.first, maxZoom: zooms.last });
    this.tiles.addTo(this.map);
  }

  /**
   * Moves the map to `centre`. Callers that want to return to an unchanged centre set a distant one
   * for a moment. A long move is therefore delayed, so that the next one can replace it.
   */
  private go() {
    clearTimeout(this.leaving);
    const isFar = this.isPlaced && !this.map.getBounds().pad(2).contains(this.centre());
    if (isFar) this.leaving = setTimeout(() => this.look(), 150);
    else this.look();
    this.isPlaced = true;
  }

  private centre = () => at(this.props?.centre ?? { latitude: 0, longitude: 0 });

  private look() {
    if (!this.props) return;
    const { centre, zoom, span } = this.props;
    const nearest = Math.min(zooms.last, Math.max(zooms.first, zoom));
    this.map.setMaxZoom(span ? nearest : zooms.last);
    this.map.setView(at(centre), span ? Math.min(nearest, this.zoomFor(centre, span)) : nearest, {
      animate: this.map.getSize().y > 0,
    });
  }

  /** The closest zoom at which the whole span is visible. */
  private zoomFor({ latitude, longitude }: Position, span: number) {
    const half = span / 2;
    const corner = latLng(latitude - half, longitude - half);
    const bounds = latLngBounds(corner, latLng(latitude + half, longitude + half));
    return this.map.getSize().y > 0 ? this.map.getBoundsZoom(bounds) : zooms.last;
  }

  /**
   * Adapts to the size of the element. A map that starts hidden gets its zoom once it is visible.
   */
  private fit() {
    this.map.invalidateSize({ animate: false });
    if (this.map.getSize().y === 0 || this.isOpened) return;
    this.isOpened = true;
    this.look();
  }

  private showPins(pins: Pin[]) {
    const parts = pins.flatMap((pin) =>
      pin.bubble === undefined ? [this.pinPart(pin)] : [this.pinPart(pin), this.bubblePart(pin)],
    );
    const names = new Set(parts.map(({ name }) => name));
    for (const [name, { marker }] of this.shown) {
      if (names.has(name)) continue;
      this.pins.removeLayer(marker);
      this.shown.delete(name);
    }
    clearTimeout(this.gliding);
    this.element.classList.add('map-glides');
    this.gliding = setTimeout(() => this.endGlide(), glide);
    for (const part of parts) this.showPart(part);
  }

  private endGlide() {
    this.element.classList.remove('map-glides');
  }

  /** Adds or updates a pin or bubble. If only its position has changed, it glides there. */
  private showPart(part: Part) {
    const { name, pin, look, write } = part;
    const known = this.shown.get(name);
    if (known?.look === look) {
      known.marker.setLatLng(at(pin));
      return write(known.html);
    }
    if (known) this.pins.removeLayer(known.marker);
    const html = part.make();
    write(html);
    this.shown.set(name, { look, html, marker: this.add(part, html) });
  }

  private pinPart(pin: Pin): Part {
    const { key, icon, width, height, opacity, label = '', ignoresTaps } = pin;
    const isButton = !!label && !ignoresTaps;
    return {
      name: `pin ${key}`,
      pin,
      look: [icon, width, height, opacity, isButton].join(),
      zIndexOffset: 0,
      isTapped: !ignoresTaps,
      onTap: () => this.props?.onPinTap(key),
      make: () => element('map-pin', isButton, picture(pin)),
      write: (html) => isButton && html.setAttribute('aria-label', label),
    };
  }

  private bubblePart(pin: Pin): Part {
    const { key, height, bubble = '', isBubbleBelow } = pin;
    return {
      name: `bubble ${key}`,
      pin,
      look: [height, isBubbleBelow].join(),
      zIndexOffset: 10_000,
      isTapped: true,
      onTap: () => this.props?.onBubbleTap(key),
      make: () => {
        const made = element('map-bubble', true, document.createElement('span'));
        if (isBubbleBelow) made.classList.add('is-below');
        else made.style.bottom = `${height + bubbleGap + 4}px`;
        return made;
      },
      write: ({ firstElementChild }) => {
        if (firstElementChild) firstElementChild.textContent = bubble;
      },
    };
  }

  private add({ pin, zIndexOffset, isTapped, onTap }: Part, html: HTMLElement) {
    // The icon has no size: it is only the point to which the element is attached.
    const icon = divIcon({ html, className: '', iconSize: [0, 0] });
    const options = { icon, zIndexOffset, keyboard: false, interactive: isTapped };
    return marker(at(pin), options).on('click', onTap).addTo(this.pins);
  }
}
