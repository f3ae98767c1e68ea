import type { TextStyle, ViewStyle } from 'react-native';
import { rpx2px } from '#/adapter/systemUtil';
import { listOf, number, recordOf, type Shape, text } from '#/utils/shape';

export interface CupStickerConfig {
  isOpen: boolean;
  /** Background of the page, and the button that opens it with and without a sticker. */
  bgImage: string;
  buttonOff: string;
  buttonOn: string;
}

export const stickerConfigIn = recordOf<CupStickerConfig>({
  isOpen: false,
  bgImage: '',
  buttonOff: '',
  buttonOn: '',
});

/** Picture with texts on it. Lengths are for a screen 750 units wide. The app adds the styles. */
export interface CupStickerTemplate {
  cupStickersId: number;
  bgImage: string;
  /** Initial message, and the hint shown in an empty field. */
  infoBefore?: string;
  infoBehind?: string;
  option: {
    to?: CupStickerLabel;
    from?: CupStickerLabel;
    input: CupStickerInput[];
  };
  toStyle?: TextStyle | null;
  formStyle?: TextStyle | null;
}

export interface CupStickerLabel {
  top: number;
  left: number;
  font: number;
}

export interface CupStickerInput extends CupStickerLabel {
  type?: 'single' | 'multi';
  key: 'to' | 'from' | 'content';
  /** Maximum number of characters. */
  limit?: number;
  width: number;
  height: number;
  right?: number;
  color?: string;
  style?: ViewStyle;
}

const usualFont = 24;

/** Size of the letters on a cup sticker, in points. On Android, the app turns white at a text of size 0. */
export const penSize = (font: number) => rpx2px(font > 0 ? font : usualFont);

/** Places a label of a cup sticker for the size of the window. */
export const labelStyle = (label?: CupStickerLabel): TextStyle | null =>
  label
    ? {
        position: 'absolute',
        top: rpx2px(label.top),
        left: rpx2px(label.left),
        fontSize: penSize(label.font),
        fontWeight: 'bold',
        zIndex: 10,
      }
    : null;

/** Places an input field of a cup sticker for the size of the window. */
export const boxStyle = (box: CupStickerInput): ViewStyle => ({
  width: rpx2px(box.width),
  height: rpx2px(box.height),
  position: 'absolute',
  top: rpx2px(box.top),
  left: rpx2px(box.left),
  zIndex: 30,
});

/** A box stays usable if one of its measures is missing. */
const inputIn = recordOf<Omit<CupStickerInput, 'style'>>({
  type: text as Shape<never>,
  key: 'from',
  limit: number,
  width: 300,
  height: 46,
  top: 0,
  left: 0,
  right: number,
  font: usualFont,
  color: text,
});

const labelIn = recordOf<CupStickerLabel>({ top: 0, left: 0, font: usualFont });

const templateIn = recordOf<Omit<CupStickerTemplate, 'toStyle' | 'formStyle'>>(
  {
    cupStickersId: 0,
    bgImage: '',
    infoBefore: text,
    infoBehind: text,
    option: { to: labelIn, from: labelIn, input: [inputIn] },
  },
  'cupStickersId',
);

const withStyles = (template: CupStickerTemplate): CupStickerTemplate => {
  const { option } = template;
  return {
    ...template,
    toStyle: labelStyle(option.to),
    formStyle: labelStyle(option.from),
    option: { ...option, input: option.input.map((box) => ({ ...box, style: boxStyle(box) })) },
  };
};

/** The list is empty if it is missing. */
export const stickersIn: Shape<CupStickerTemplate[]> = (sent) =>
  listOf(templateIn)(sent)?.map(withStyles) ?? [];
