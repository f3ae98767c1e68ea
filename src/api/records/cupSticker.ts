import type { TextStyle, ViewStyle } from 'react-native';

export interface CupStickerConfig {
  isOpen?: boolean;
  /** Pictures: behind the page, and its entry with and without a sticker. */
  bgImage?: string;
  buttonOff?: string;
  buttonOn?: string;
}

/** A picture with texts on it. Lengths are of a 750-wide screen; the styles are this app's. */
export interface CupStickerTemplate {
  cupStickersId: number;
  bgImage: string;
  /** The message to begin with, and the hint where there is none. */
  infoBefore?: string;
  infoBehind?: string;
  option?: {
    to?: CupStickerLabel;
    from?: CupStickerLabel;
    input?: CupStickerInput[];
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
  /** Characters. */
  limit?: number;
  width: number;
  height: number;
  right?: number;
  color?: string;
  style?: ViewStyle;
}
