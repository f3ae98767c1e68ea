export type Stop = readonly [offset: number, color: string, opacity?: number];

const stopsOf = (stops: readonly Stop[]) =>
  stops
    .map(([offset, color, opacity = 1]) => {
      const see = opacity === 1 ? '' : ` stop-opacity="${opacity}"`;
      return `<stop offset="${offset}" stop-color="${color}"${see}/>`;
    })
    .join('');

/** Collects the definitions that an SVG's shapes refer to. Equal ones share an id. */
export class Canvas {
  private readonly definitions = new Map<string, string>();

  private define(tag: string, attributes: string, content: string): string {
    const key = `${tag} ${attributes}>${content}`;
    const known = this.definitions.get(key);
    if (known) return known;
    const id = `d${this.definitions.size}`;
    this.definitions.set(key, id);
    return id;
  }

  /** A gradient across a shape's bounding box, by default from top to bottom. */
  linear(stops: readonly Stop[], x1 = 0, y1 = 0, x2 = 0, y2 = 1): string {
    const line = `x1="${x1}" y1="${y1}" x2="${x2}" y2="${y2}"`;
    return `url(#${this.define('linearGradient', line, stopsOf(stops))})`;
  }

  radial(stops: readonly Stop[], cx = 0.5, cy = 0.5, r = 0.5): string {
    const circle = `cx="${cx}" cy="${cy}" r="${r}"`;
    return `url(#${this.define('radialGradient', circle, stopsOf(stops))})`;
  }

  clipped(shape: string, content: string): string {
    return `<g clip-path="url(#${this.define('clipPath', '', path(shape, '#000'))})">${content}</g>`;
  }

  /** Adds a drop shadow. */
  lifted(content: string, depth = 6, color = '#3a2413'): string {
    const shadow = `<feDropShadow dx="0" dy="${depth}" stdDeviation="${depth}" flood-color="${color}" flood-opacity=".38"/>`;
    const room = 'x="-.3" y="-.3" width="1.6" height="1.6"';
    return `<g filter="url(#${this.define('filter', room, shadow)})">${content}</g>`;
  }

  /** Defines markup once, to be drawn in many places. */
  stamp(content: string): (x: number, y: number, scale?: number, turn?: number) => string {
    const id = this.define('g', '', content);
    return (x, y, scale = 1, turn = 0) =>
      `<use href="#${id}" transform="${moved(x, y, scale, turn)}"/>`;
  }

  svg(width: number, height: number, content: string): string {
    const definitions = [...this.definitions]
      .map(([key, id]) => {
        const [tag] = key.split(' ', 1);
        return `<${tag} id="${id}"${key.slice(tag?.length)}</${tag}>`;
      })
      .join('');
    return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}"><defs>${definitions}</defs>${content}</svg>`;
  }
}

const short = (value: number) => Math.round(value * 100) / 100;

const moved = (x: number, y: number, scale: number, turn: number) =>
  `translate(${short(x)} ${short(y)})${turn ? ` rotate(${short(turn)})` : ''}${scale === 1 ? '' : ` scale(${short(scale)})`}`;

export const at = (x: number, y: number, content: string, scale = 1, turn = 0) =>
  `<g transform="${moved(x, y, scale, turn)}">${content}</g>`;

export const path = (d: string, fill: string, more = '') =>
  `<path d="${d}" fill="${fill}" ${more}/>`;

export const line = (d: string, color: string, width: number, more = '') =>
  `<path d="${d}" fill="none" stroke="${color}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round" ${more}/>`;

export const oval = (x: number, y: number, rx: number, ry: number, fill: string, more = '') =>
  `<ellipse cx="${short(x)}" cy="${short(y)}" rx="${short(rx)}" ry="${short(ry)}" fill="${fill}" ${more}/>`;

export const box = (
  x: number,
  y: number,
  width: number,
  height: number,
  fill: string,
  radius = 0,
  more = '',
) =>
  `<rect x="${short(x)}" y="${short(y)}" width="${short(width)}" height="${short(height)}" rx="${radius}" fill="${fill}" ${more}/>`;

const channels = (color: string) =>
  [1, 3, 5].map((start) => Number.parseInt(color.slice(start, start + 2), 16));

/** Mixes two colours, both as #rrggbb. `part` is the share of the second one. */
export function mix(from: string, to: string, part: number): string {
  const target = channels(to);
  const mixed = channels(from).map((value, i) => value + ((target[i] ?? 0) - value) * part);
  return `#${mixed.map((value) => Math.round(value).toString(16).padStart(2, '0')).join('')}`;
}

export const lighter = (color: string, part: number) => mix(color, '#ffffff', part);
export const darker = (color: string, part: number) => mix(color, '#2a1408', part);

export const each = <T>(items: readonly T[], draw: (item: T, index: number) => string) =>
  items.map(draw).join('');

export const times = (count: number, draw: (index: number) => string) =>
  each(Array.from({ length: count }), (_, index) => draw(index));

export type Point = readonly [x: number, y: number];

/** A smooth closed outline near the points. */
export function soft(points: readonly Point[]): string {
  const halfway = (i: number) => {
    const [x = 0, y = 0] = points[i % points.length] ?? [];
    const [nextX = 0, nextY = 0] = points[(i + 1) % points.length] ?? [];
    return `${short((x + nextX) / 2)} ${short((y + nextY) / 2)}`;
  };
  const curves = points.map(([x, y], i) => `Q${short(x)} ${short(y)} ${halfway(i)}`);
  return `M${halfway(points.length - 1)} ${curves.join(' ')}Z`;
}

export type Random = (from?: number, to?: number) => number;

/** Random numbers that depend only on the seed, so that a picture never changes. */
export function chance(seed: string): Random {
  let state = 2166136261;
  for (const letter of seed) state = Math.imul(state ^ letter.charCodeAt(0), 16777619);
  return (from = 0, to = 1) => {
    state = (state + 0x6d2b79f5) | 0;
    let value = Math.imul(state ^ (state >>> 15), 1 | state);
    value = (value + Math.imul(value ^ (value >>> 7), 61 | value)) ^ value;
    return from + (((value ^ (value >>> 14)) >>> 0) / 4294967296) * (to - from);
  };
}
