/*
 * Turns a table of product descriptions into SVG pictures 750 units square. An entry names a
 * drawing function through its shape and supplies the colours that function receives. Both drawing
 * functions look the shape up in one merged set and call it with a canvas and the entry: article
 * returns the bare product for use inside a larger picture, while drawGood makes a whole picture
 * with a tinted background and small pieces in front. The canvas is handed through the calls, so a
 * caller that embeds an article passes its own.
 */
import { Canvas, each } from './canvas';
import { studio } from './drinks';
import { type Piece, standing } from './pieces';
import * as drinkware from './shapes/drinkware';
import * as home from './shapes/home';
import type { Look } from './shapes/look';
import * as presents from './shapes/presents';
import * as sweets from './shapes/sweets';
import * as teaware from './shapes/teaware';

/**
 * Merges the exports of five modules into one lookup, so a drawing function exported from any of
 * them can be chosen by name without being registered here. Names must differ between the modules:
 * on a duplicate the later spread wins, with home last, and the earlier drawing can no longer be
 * reached. Because shapes are called with a canvas and a Good, an exported constant or a helper
 * with other parameters would not fit among them.
 */
const shapes = { ...drinkware, ...teaware, ...sweets, ...presents, ...home };

/**
 * One product as data. Look supplies the fields that the table uses but this interface doesn't
 * declare, such as color, second, ink and motif, and the whole object goes to the shape function.
 */
export interface Good extends Look {
  /**
   * Limited to the names in the merged lookup, so a misspelt shape fails to compile instead of
   * ending in a call on undefined.
   */
  shape: keyof typeof shapes;
  /**
   * Colour of the surroundings rather than of the product. drawGood hands it to studio, and the
   * pages' pictures derive their walls, icon tiles and category banners from it as well, so a
   * change here shows in several kinds of picture.
   */
  tone: string;
  /**
   * Pieces laid in front of the product by drawGood; article leaves them out. The first goes to
   * the left spot and the second to the right, and a third would be dropped because there are two
   * spots. A name may be repeated, as with two roses beside the rose tin.
   */
  beside?: readonly Piece[];
}

/**
 * The check with satisfies tests each entry against Good and still keeps the exact keys, so keyof
 * typeof goods is the list of real product names and not just string. A type annotation in its
 * place would lose that, and a wrong name passed to article would compile. Renaming a key
 * therefore also means changing the places that refer to it, such as the adverts. Variants share a
 * shape and differ in colours: the three tumblers are one drawing with three palettes.
 */
export const goods = {
  'tumbler-white': {
    shape: 'tumbler',
    tone: '#e9e2d8',
    color: '#f7f3ee',
    second: '#dba871',
    ink: '#dba871',
    beside: ['teaLeaf'],
  },
  'tumbler-ink': {
    shape: 'tumbler',
    tone: '#dcdad6',
    color: '#4a4a4a',
    second: '#343434',
    ink: '#dba871',
    beside: ['teaLeaf'],
  },
  'tumbler-leaf': {
    shape: 'tumbler',
    tone: '#dfe9d2',
    color: '#a5d785',
    second: '#fbf8f2',
    ink: '#ffffff',
    beside: ['mintLeaf'],
  },
  'thermos-gold': {
    shape: 'thermos',
    tone: '#f0e0ca',
    color: '#dba871',
    second: '#fbf8f2',
    ink: '#ffffff',
    beside: ['sprig'],
  },
  'thermos-night': {
    shape: 'thermos',
    tone: '#d8dde8',
    color: '#3b4a6b',
    second: '#dba871',
    ink: '#f0d2a6',
    beside: ['osmanthus', 'osmanthus'],
  },
  'straw-cup-peach': {
    shape: 'strawCup',
    tone: '#fbdfd2',
    color: '#f9a58c',
    second: '#f2a7b5',
    ink: '#d2604f',
    motif: 'peach',
    beside: ['peachSlice'],
  },
  'straw-cup-grape': {
    shape: 'strawCup',
    tone: '#e2d8ee',
    color: '#a886c9',
    second: '#7d4a9e',
    ink: '#5a2a7a',
    motif: 'grapes',
    beside: ['grape'],
  },
  'mug-white': {
    shape: 'mug',
    tone: '#ebe3d8',
    color: '#faf7f2',
    second: '#efe7dc',
    ink: '#dba871',
    beside: ['coffeeBeans'],
  },
  'mug-leaf': {
    shape: 'mug',
    tone: '#e1ead4',
    color: '#9ccf7c',
    second: '#f3f7ec',
    ink: '#ffffff',
    beside: ['teaLeaf'],
  },
  'tea-tin-oolong': {
    shape: 'tin',
    tone: '#f0dfc6',
    color: '#b9793b',
    second: '#dba871',
    ink: '#8a4f2a',
    motif: 'sprig',
    beside: ['teaLeaf', 'teaLeaf'],
  },
  'tea-tin-jasmine': {
    shape: 'tin',
    tone: '#e0e9d4',
    color: '#7fae5c',
    second: '#a5d785',
    ink: '#4d7a35',
    motif: 'jasmine',
    beside: ['jasmine', 'jasmine'],
  },
  'tea-tin-rose': {
    shape: 'tin',
    tone: '#f8dadd',
    color: '#d7798a',
    second: '#f2a7b5',
    ink: '#a8455a',
    motif: 'rose',
    beside: ['rose', 'rose'],
  },
  'tea-bags-peach': {
    shape: 'teaBags',
    tone: '#fbdfd2',
    color: '#f59a7c',
    second: '#ffffff',
    ink: '#d2604f',
    motif: 'peach',
  },
  'tea-bags-green': {
    shape: 'teaBags',
    tone: '#e0e9d2',
    color: '#8fbf68',
    second: '#ffffff',
    ink: '#4d7a35',
    motif: 'sprig',
  },
  'tea-bags-citrus': {
    shape: 'teaBags',
    tone: '#fbe6b8',
    color: '#f5a93a',
    second: '#ffffff',
    ink: '#c2701a',
    motif: 'orange',
  },
  'tote-bag': {
    shape: 'tote',
    tone: '#e9e2d6',
    color: '#f5ecdc',
    second: '#dba871',
    ink: '#b9793b',
    beside: ['sprig'],
  },
  'tote-bag-grape': {
    shape: 'tote',
    tone: '#e4dbee',
    color: '#f4effa',
    second: '#8d55ab',
    ink: '#5a2a7a',
    motif: 'grapes',
  },
  umbrella: {
    shape: 'umbrella',
    tone: '#dfe6ea',
    color: '#dba871',
    second: '#f7f3ee',
    ink: '#dba871',
  },
  'umbrella-leaf': {
    shape: 'umbrella',
    tone: '#e6ead9',
    color: '#8fbf68',
    second: '#f7f3ee',
    ink: '#6fa04a',
  },
  'plush-boba': {
    shape: 'plush',
    tone: '#f0dcc8',
    color: '#8a5a3c',
    second: '#e6c29a',
    ink: '#ffffff',
    motif: 'mint',
  },
  'plush-peach': {
    shape: 'plush',
    tone: '#fbdcd6',
    color: '#f9b09a',
    second: '#ffe6d0',
    ink: '#ffffff',
    motif: 'mint',
  },
  'notebook-set': {
    shape: 'notebook',
    tone: '#e9e4da',
    color: '#6f8f5a',
    second: '#dba871',
    ink: '#f7f3ee',
    beside: ['teaLeaf'],
  },
  'postcard-set': {
    shape: 'cards',
    tone: '#f2e4d4',
    color: '#dba871',
    second: '#a5d785',
    ink: '#b9793b',
    motif: 'strawberry',
  },
  'gift-box': {
    shape: 'giftBox',
    tone: '#f3e3cf',
    color: '#f3e6d3',
    second: '#dba871',
    ink: '#b9793b',
  },
  'gift-box-red': {
    shape: 'giftBox',
    tone: '#f6d6cf',
    color: '#c9403f',
    second: '#f0c27a',
    ink: '#f7dca8',
  },
  'tea-set': {
    shape: 'teapot',
    tone: '#e2e6dc',
    color: '#f4f1ea',
    second: '#b9793b',
    ink: '#dba871',
  },
  cushion: {
    shape: 'cushion',
    tone: '#f9e2c4',
    color: '#fbf1de',
    second: '#f5a93a',
    ink: '#c2701a',
    motif: 'orange',
  },
  'mug-pair': {
    shape: 'mugPair',
    tone: '#f6e6da',
    color: '#f9b09a',
    second: '#9ccf7c',
    ink: '#ffffff',
  },
  'glass-bottle': {
    shape: 'bottle',
    tone: '#e3eadf',
    color: '#c9d99a',
    second: '#b9793b',
    ink: '#6f8f5a',
  },
  'tea-bags-mix': {
    shape: 'selection',
    tone: '#f4e6d2',
    color: '#dba871',
    second: '#ffffff',
    ink: '#fffaf2',
  },
  'tea-strainer': {
    shape: 'strainer',
    tone: '#e6e6e2',
    color: '#d8d8d4',
    second: '#f4f4f0',
    ink: '#ffffff',
  },
  'tea-tray': {
    shape: 'tray',
    tone: '#efe4cf',
    color: '#d9b27a',
    second: '#b98a4e',
    ink: '#8a5a32',
  },
  'lidded-bowl': {
    shape: 'liddedBowl',
    tone: '#dfe9e6',
    color: '#bcd9d2',
    second: '#8fb8ae',
    ink: '#ffffff',
  },
  'lidded-bowl-plum': {
    shape: 'liddedBowl',
    tone: '#dfe8da',
    color: '#9dbf9a',
    second: '#6f9a72',
    ink: '#ffffff',
  },
  'tea-scoop': {
    shape: 'scoop',
    tone: '#ece2d6',
    color: '#8a5a3c',
    second: '#dba871',
    ink: '#f7f3ee',
  },
  'cup-quartet': {
    shape: 'fourCups',
    tone: '#f3e4e4',
    color: '#faf4ee',
    second: '#d7798a',
    ink: '#d7798a',
  },
  'cookie-tin': {
    shape: 'cookieTin',
    tone: '#f4e2ca',
    color: '#c98f52',
    second: '#f0d2a6',
    ink: '#8a4f2a',
  },
  'nougat-bag': {
    shape: 'nougat',
    tone: '#eee3d2',
    color: '#b98a5a',
    second: '#ffffff',
    ink: '#8a5a32',
  },
  'chocolate-box': {
    shape: 'chocolates',
    tone: '#e2e9d4',
    color: '#7fae3c',
    second: '#f0e6c8',
    ink: '#f7f3ee',
  },
  'chocolate-box-cocoa': {
    shape: 'chocolates',
    tone: '#ecdccf',
    color: '#6b3d24',
    second: '#dba871',
    ink: '#f0d2a6',
  },
  'nut-jar': {
    shape: 'nuts',
    tone: '#efe3d3',
    color: '#a8672f',
    second: '#dba871',
    ink: '#8a4f2a',
  },
  'honey-jar': {
    shape: 'jam',
    tone: '#fbe9c2',
    color: '#f5b53a',
    second: '#fff3d6',
    ink: '#c2701a',
  },
  'cake-box': {
    shape: 'cakes',
    tone: '#f9e8c8',
    color: '#f6d9a0',
    second: '#e58a12',
    ink: '#c2701a',
  },
  'keyring-boba': {
    shape: 'keyring',
    tone: '#f0e0ce',
    color: '#8a5a3c',
    second: '#e6c29a',
    ink: '#ffffff',
  },
  'cooler-bag': {
    shape: 'coolerBag',
    tone: '#dfe8ee',
    color: '#cfe0ea',
    second: '#5d86a0',
    ink: '#3b6078',
  },
  'cup-sleeve': {
    shape: 'sleeve',
    tone: '#efe6d8',
    color: '#dcc9a8',
    second: '#b9793b',
    ink: '#8a5a32',
  },
  'cup-sleeve-leaf': {
    shape: 'sleeve',
    tone: '#e3ead6',
    color: '#9cbf78',
    second: '#6f8f5a',
    ink: '#4d7a35',
  },
  'sticker-sheet': {
    shape: 'stickers',
    tone: '#f7e6e0',
    color: '#f9b09a',
    second: '#a5d785',
    ink: '#b9793b',
  },
  'tea-calendar': {
    shape: 'calendar',
    tone: '#f4e4d6',
    color: '#c9403f',
    second: '#f0c27a',
    ink: '#f7dca8',
  },
  candle: { shape: 'candle', tone: '#efe4d2', color: '#e8d2a8', second: '#c98f52', ink: '#8a5a32' },
  'candle-rose': {
    shape: 'candle',
    tone: '#f6dde0',
    color: '#e9a5b0',
    second: '#c93a5e',
    ink: '#a8455a',
  },
  apron: { shape: 'apron', tone: '#e6e8df', color: '#6f8f5a', second: '#dba871', ink: '#f7f3ee' },
  coasters: {
    shape: 'coasters',
    tone: '#f0e4d2',
    color: '#d2a679',
    second: '#c2935f',
    ink: '#8a5a32',
  },
  blanket: {
    shape: 'blanket',
    tone: '#f2ebe0',
    color: '#faf3e6',
    second: '#dba871',
    ink: '#b9793b',
  },
} satisfies Record<string, Good>;

/** An article in a field of 750 × 750, without surroundings. */
export function article(canvas: Canvas, name: keyof typeof goods): string {
  // The annotation widens the entry from its own narrow type to Good, so optional fields can be
  // read whether or not this entry has them.
  const good: Good = goods[name];
  // Returns a fragment, not a finished SVG. The caller has to place it and wrap it with the same
  // canvas that is passed in here.
  return shapes[good.shape](canvas, good);
}

/**
 * Accepts any Good rather than a name, so it can also draw one that isn't in the table.
 */
export function drawGood(good: Good): string {
  const canvas = new Canvas();
  // Left and right places near the lower edge, each as x, y and scale. The right piece is a little
  // smaller, at 0.86.
  const spots = [
    [112, 712, 1],
    [642, 716, 0.86],
  ] as const;
  // Later markup covers earlier markup, so the background comes first, then the product, then the
  // pieces. The slice takes as many spots as there are pieces: thermos-night has two and fills
  // both, while tea-set has none, which gives slice(0, 0) and draws nothing there.
  return canvas.svg(
    750,
    750,
    studio(canvas, good.tone) +
      shapes[good.shape](canvas, good) +
      each(spots.slice(0, good.beside?.length ?? 0), ([x, y, scale], i) => {
        // The slice already keeps i within the list, but the type checker can't see that, hence
        // the optional access and the empty string for a missing name.
        const name = good.beside?.[i];
        return name ? standing(canvas, name, x, y, scale, -10) : '';
      }),
  );
}
