import {
  type Coords,
  type DoneCallback,
  divIcon,
  type LatLngExpression,
  Map as LeafletMap,
  latLng,
  latLngBounds,
  layerGroup,
  marker,
  TileLayer,
} from 'leaflet';
import { bubbleGap, ground, type MapProps, type Pin, type Position, zooms } from './mapProps';

/** What the map needs to lie in its place, and how pins and bubbles look. */
const style = `
.leaflet-container { position: absolute; inset: 0; overflow: hidden; isolation: isolate; background: ${ground}; outline-offset: -2px; -webkit-tap-highlight-color: transparent; user-select: none; -webkit-user-select: none; cursor: grab; touch-action: none; }
.leaflet-container.leaflet-dragging, .leaflet-dragging .leaflet-container { cursor: grabbing; }
.leaflet-pane, .leaflet-tile, .leaflet-tile-container, .leaflet-layer, .leaflet-marker-icon { position: absolute; left: 0; top: 0; }
.leaflet-tile { max-width: none; visibility: hidden; pointer-events: none; }
.leaflet-tile-loaded { visibility: inherit; }
.leaflet-tile-container { pointer-events: none; }
.leaflet-tile-pane { z-index: 1; }
.leaflet-marker-pane { z-index: 2; }
.leaflet-zoom-animated { transform-origin: 0 0; }
.leaflet-zoom-anim .leaflet-zoom-animated { transition: transform .25s cubic-bezier(0, 0, .25, 1); }
.leaflet-zoom-anim .leaflet-tile, .leaflet-pan-anim .leaflet-tile { transition: none; }
.leaflet-zoom-anim .leaflet-zoom-hide { visibility: hidden; }
.map-pin, .map-bubble { position: absolute; bottom: 0; left: 0; transform: translateX(-50%); padding: 0; border: 0; background: none; font: inherit; }
button.map-pin, button.map-bubble { cursor: pointer; }
.map-pin img { display: block; filter: drop-shadow(0 2px 2px rgba(70, 50, 20, .28)); }
.map-bubble { max-width: 240px; padding: 7px 13px; border-radius: 17px; background: #fff; box-shadow: 0 2px 10px rgba(70, 50, 20, .24); color: #343434; font: 600 13px/18px -apple-system, "PingFang SC", "Hiragino Sans", "Noto Sans CJK SC", sans-serif; white-space: nowrap; animation: map-bubble .16s ease-out; }
.map-bubble span { display: block; overflow: hidden; text-overflow: ellipsis; }
.map-bubble::after { content: ""; position: absolute; left: 50%; bottom: -5px; width: 11px; height: 11px; margin-left: -5.5px; background: #fff; border-radius: 2px; transform: rotate(45deg); }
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

/** A picture that didn't come is asked for again, more and more patiently. */
class PatientTiles extends TileLayer {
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

/** `tap`: nothing happens without it, and it is no button. */
function element(name: string, label: string | undefined, isButton: boolean) {
  const made = document.createElement(isButton ? 'button' : 'div');
  made.className = name;
  if (isButton && label) made.setAttribute('aria-label', label);
  return made;
}

function picture({ icon, width, height, opacity = 1 }: Pin) {
  const image = document.createElement('img');
  Object.assign(image, { src: icon, width, height, alt: '', draggable: false });
  image.style.opacity = String(opacity);
  return image;
}

const at = ({ latitude, longitude }: Position): LatLngExpression => [latitude, longitude];

/** A map in a browser. It changes only what differs from the last showing, so the customer's own moves stay. */
export class BrowserMap {
  private readonly element = document.createElement('div');
  private readonly map: LeafletMap;
  private readonly pins = layerGroup();
  private readonly sizes: ResizeObserver;
  private tiles?: TileLayer;
  private props?: MapProps;
  private isPlaced = false;
  private isOpened = false;
  private leaving?: ReturnType<typeof setTimeout>;
  /** What was shown last, as texts. */
  private last = { view: '', pins: '', tiles: '' };

  constructor(place: HTMLElement) {
    addStyle();
    place.append(this.element);
    this.map = new LeafletMap(this.element, {
      zoomControl: false,
      attributionControl: false,
      minZoom: zooms.first,
      maxZoom: zooms.last,
      // Moves by the keyboard, too.
      keyboard: true,
    });
    this.pins.addTo(this.map);
    this.map.on('click', () => this.props?.onMapTap());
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
    this.sizes.disconnect();
    this.map.remove();
    this.element.remove();
  }

  private ifNew(name: keyof BrowserMap['last'], value: unknown, change: () => void) {
    const text = JSON.stringify(value);
    if (this.last[name] === text) return;
    this.last[name] = text;
    change();
  }

  private showTiles(address: string) {
    this.tiles?.remove();
    this.tiles = new PatientTiles(address, { minZoom: zooms.first, maxZoom: zooms.last });
    this.tiles.addTo(this.map);
  }

  /** Who wants the map to come back to a place sends it away first: a short journey far away isn't begun. */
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

  /** The nearest at which so many degrees are in sight. */
  private zoomFor({ latitude, longitude }: Position, span: number) {
    const half = span / 2;
    const corner = latLng(latitude - half, longitude - half);
    const bounds = latLngBounds(corner, latLng(latitude + half, longitude + half));
    return this.map.getSize().y > 0 ? this.map.getBoundsZoom(bounds) : zooms.last;
  }

  /** A folded map keeps its place; one that was never open finds its zoom now. */
  private fit() {
    this.map.invalidateSize({ animate: false });
    if (this.map.getSize().y === 0 || this.isOpened) return;
    this.isOpened = true;
    this.look();
  }

  private showPins(pins: Pin[]) {
    this.pins.clearLayers();
    for (const pin of pins) {
      this.add(pin, this.pinElement(pin), 0, () => this.props?.onPinTap(pin.key));
      if (pin.bubble === undefined) continue;
      this.add(pin, this.bubbleElement(pin), 10_000, () => this.props?.onBubbleTap(pin.key));
    }
  }

  private pinElement(pin: Pin) {
    const made = element('map-pin', pin.label, !!pin.label && !pin.ignoresTaps);
    made.append(picture(pin));
    return made;
  }

  private bubbleElement({ bubble = '', height }: Pin) {
    const made = element('map-bubble', undefined, true);
    const text = document.createElement('span');
    text.textContent = bubble;
    made.append(text);
    made.style.bottom = `${height + bubbleGap + 4}px`;
    return made;
  }

  private add(pin: Pin, html: HTMLElement, zIndexOffset: number, onTap: () => void) {
    // The element has its own size; the icon is the point on which it stands.
    const icon = divIcon({ html, className: '', iconSize: [0, 0] });
    const made = marker(at(pin), {
      icon,
      zIndexOffset,
      keyboard: false,
      interactive: !pin.ignoresTaps,
    });
    made.on('click', onTap).addTo(this.pins);
  }
}
