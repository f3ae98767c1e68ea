import type { TextStyle, ViewStyle } from 'react-native';

export interface CupStickerConfig {
  isOpen?: boolean;
  /** Background of the page, and the button that opens it without and with a sticker. */
  bgImage?: string;
  buttonOff?: string;
  buttonOn?: string;
}

/** Picture with texts on it. Lengths are for a screen 750 units wide. The app adds the styles. */
export interface CupStickerTemplate {
  cupStickersId: number;
  bgImage: string;
  /** Initial message, and the hint shown in an empty field. */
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
  /** Maximum number of characters. */
  limit?: number;
  width: number;
  height: number;
  right?: number;
  color?: string;
  style?: ViewStyle;
}
