/*
 * Composes the pictures of the gift card shop from the cards: banners with text, flash sale
 * banners, a share picture and an envelope. The banners with text are built once per language and
 * spread into the result, while the others are single pictures under their own key. The envelope
 * is made of a back and a front around the same origin, so that a card can be put between them,
 * either here or by a page.
 */
import { cardAdverts } from '../../../../world/giftCards/adverts';
import { picture } from '../../icons/kit';
import { emblem } from '../brand';
import { at, type Canvas, darker, each, lighter, oval, path } from '../canvas';
import { drawing, inEachLanguage, lettering, standing, tag } from '../mallTools';
import { branch } from '../scenes';
import { served } from '../served';
import { card, type cards } from './all';
import { confetti, glow, ground, heart, rays, satin } from './motifs';

/**
 * The shades of the envelope derive from this colour: darker for the back, lighter for the side
 * flaps, unchanged for the bottom fold. Changing it recolours the envelope consistently.
 */
const paper = '#f9e3c8';

/**
 * Below y -26 the outline is the same as that of the pocket in envelopeFront. Change both
 * together, or the back will show past the front.
 */
const envelopeBack = (canvas: Canvas) =>
  canvas.lifted(
    path(
      'M-178 -26 L-14 -138 Q0 -148 14 -138 L178 -26 V140 Q178 156 162 156 H-162 Q-178 156 -178 140Z',
      darker(paper, 0.14),
    ),
    8,
  );

/** The front of the envelope, drawn after the contents that it partly covers. */
function envelopeFront(canvas: Canvas) {
  const fold = (d: string, color: string) => canvas.lifted(path(d, color), 3);
  // The upper edge dips from -26 at the sides to 76 in the middle. This opening is where the card
  // stays visible.
  const pocket = 'M-178 -26 L0 76 L178 -26 V140 Q178 156 162 156 H-162 Q-178 156 -178 140Z';
  // The flaps reach beyond the pocket, to 190 at the sides and 170 below, and the clip trims them
  // to its outline. The seal, 30 high on each side of y 66, then covers the lowest point of the
  // opening.
  return (
    canvas.lifted(
      canvas.clipped(
        pocket,
        path('M-180 -28 L10 82 L-180 170Z M180 -28 L-10 82 L180 170Z', lighter(paper, 0.35)) +
          fold('M-190 170 L-14 52 Q0 42 14 52 L190 170Z', paper),
      ),
      3,
    ) +
    canvas.lifted(oval(0, 66, 31, 30, '#d9566b') + oval(0, 66, 24, 23, '#e46f81'), 3) +
    at(0, 67, emblem('#fff3e6'), 0.5)
  );
}

/** An envelope with a card in it, centred on 0, 0, about 360 wide and 330 high. */
export const letter = (canvas: Canvas, name: keyof typeof cards) =>
  envelopeBack(canvas) + card(canvas, name, 0, -44, 0.46, -3) + envelopeFront(canvas);

/** Pages draw any card between the two parts, centred 121 below the upper edge. */
const envelopePart = (draw: (canvas: Canvas) => string) =>
  picture(400, 340, (canvas) => at(200, 165, draw(canvas)));
/**
 * Both parts use the same size and the same origin at 200, 165, so they line up when stacked. The
 * card in letter sits at -44, and 165 - 44 gives the 121 named above.
 */
export const envelope = { back: envelopePart(envelopeBack), front: envelopePart(envelopeFront) };

/**
 * What differs between the banners. The draw function gets no text, so the scene is the same in
 * each language.
 */
interface Advertisement {
  /**
   * Read by position, so the order matters: the first two colour the lines of text, the last two
   * the button and its label.
   */
  colors: readonly [title: string, below: string, button: string, onButton: string];
  draw: (canvas: Canvas) => string;
}

/** A banner above the gift card shop, with its text on the left. */
const advertisement = (name: keyof typeof cardAdverts, { colors, draw }: Advertisement) =>
  inEachLanguage(`scene/${name}`, (say) =>
    drawing(750, 300, (canvas) => {
      const { title, below, more } = cardAdverts[name];
      const [ink, quiet, button, onButton] = colors;
      // The text column goes from 40 to 352. The cards and letters below are centred at 512 or
      // further right to stay clear of it. The text is added after the scene, so it would still
      // lie on top if they met.
      const place = { x: 40, room: 312 };
      return (
        draw(canvas) +
        lettering(say(title), { ...place, y: 112, size: 46, color: ink, isBold: true }) +
        lettering(say(below), { ...place, y: 158, size: 25, color: quiet }) +
        tag(say(more), place.x, 192, button, onButton)
      );
    }),
  );

/**
 * Drawn around 0, 0 and 200 high without its outline, so a scale of 0.42 makes it about 84 high.
 */
const bolt = (canvas: Canvas) =>
  canvas.lifted(
    path(
      'M22 -100 L-58 14 H-10 L-28 100 L60 -24 H10Z',
      satin(canvas, '#ffd05a'),
      'stroke="#fff6da" stroke-width="6" stroke-linejoin="round"',
    ),
  );

/** A banner for a flash sale. The page covers its lower edge with a countdown. */
const flash = (from: string, to: string, draw: (canvas: Canvas) => string) =>
  picture(
    750,
    420,
    (canvas) =>
      ground(canvas, from, to, 0.3, 750) +
      rays(canvas, 375, 200) +
      glow(canvas, 375, 200, 330, '#fff0c4', 0.95) +
      draw(canvas),
  );

/**
 * The keys are the names of the pictures. In the flash banners the classic card or the middle
 * tumbler comes after its neighbours, and the bolt comes last, on top of them.
 */
export const cardShop = {
  ...advertisement('gift-cards-1', {
    colors: ['#ffffff', '#fff3dc', '#fff3dc', '#b8402f'],
    // The middle card is drawn third, so it overlaps the two that lean away from it on either
    // side.
    draw: (canvas) =>
      ground(canvas, '#d9503f', '#f08a4b', 1, 750) +
      glow(canvas, 570, 150, 300, '#ffd98a', 0.9) +
      card(canvas, 'love', 512, 146, 0.3, -14) +
      card(canvas, 'fireworks', 662, 158, 0.3, 14) +
      card(canvas, 'classic', 584, 152, 0.36, -3) +
      at(690, 72, bolt(canvas), 0.42, 8),
  }),
  ...advertisement('gift-cards-2', {
    colors: ['#4a3424', '#7a5f4a', '#4a3424', '#ffffff'],
    draw: (canvas) =>
      ground(canvas, '#f9ead4', '#e9c294', 1, 750) +
      branch(420, 10, 1.1, 20, '#d9a871') +
      at(572, 158, letter(canvas, 'classic'), 0.8, 4),
  }),
  ...advertisement('gift-cards-3', {
    colors: ['#3b3f5c', '#5d617e', '#3b3f5c', '#ffffff'],
    // The drink comes after the card and therefore stands in front of it.
    draw: (canvas) =>
      ground(canvas, '#e8eef6', '#bccde3', 1, 750) +
      glow(canvas, 570, 140, 300, '#fff6e0', 0.95) +
      card(canvas, 'winter', 526, 160, 0.34, -6) +
      served(canvas, 'cranberry-winter', 664, 280, 0.38),
  }),
  'scene/flash-cards': flash(
    '#f2705f',
    '#f9a24a',
    (canvas) =>
      confetti(canvas, ['#fff6da', '#ffd166', '#ffffff'], 60) +
      card(canvas, 'friends', 150, 122, 0.34, -18) +
      card(canvas, 'fireworks', 604, 132, 0.34, 16) +
      card(canvas, 'balloons', 158, 272, 0.32, 10) +
      card(canvas, 'cake', 596, 276, 0.32, -10) +
      card(canvas, 'classic', 375, 196, 0.46, -4) +
      at(522, 116, bolt(canvas), 0.62, 8),
  ),
  'scene/flash-goods': flash(
    '#3f9a86',
    '#a9d38a',
    (canvas) =>
      confetti(canvas, ['#fff6da', '#ffd166', '#ffffff'], 60) +
      standing(canvas, [
        ['tote-bag', 168, 336, 0.42],
        ['gift-box', 584, 340, 0.42],
        ['tumbler-leaf', 375, 346, 0.5],
      ]) +
      at(488, 110, bolt(canvas), 0.7, 10),
  ),
  'common/gift_card_share': picture(
    500,
    400,
    (canvas) =>
      ground(canvas, '#fbe0d0', '#f0a99c', 0.6, 500) +
      glow(canvas, 250, 170, 250, '#fffaf0') +
      at(250, 208, letter(canvas, 'love'), 1.04) +
      each(
        [
          [66, 110, 0.5, -18, '#f2808f'],
          [436, 90, 0.62, 16, '#f2808f'],
          [392, 40, 0.28, -8, '#ffffff'],
          [112, 48, 0.3, 10, '#ffffff'],
        ] as const,
        ([x, y, scale, turn, color]) => canvas.lifted(at(x, y, path(heart, color), scale, turn), 4),
      ),
  ),
};
