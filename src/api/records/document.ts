/** Documents of the chain, each in the structure that its page expects. */

export type RichText = string | RichElement[];

export interface RichElement {
  /** Name of the tag; "div" if missing. */
  name?: string;
  attrs?: Record<string, string>;
  children?: (RichElement | RichPiece)[];
}

export interface RichPiece {
  type: 'text';
  /** HTML. */
  text: string;
}

export interface WalletLine {
  className: string;
  values: { val: string; className?: string }[];
}

/** A single line, or a group of paragraphs whose values are joined. */
export type WalletBlock = WalletLine | { type: string; listArr: WalletLine[] };

export interface Block<Content> {
  class: string;
  values: Content[];
}

/** The texts are in the third level of blocks. */
export type Blocks<Content> = Block<Block<Block<Content>>>[];

export interface Piece {
  val: string;
}

interface StyledPiece extends Piece {
  class: string;
}

export interface RuleDocument {
  title: string;
  data: Blocks<Piece | Block<Piece>>;
}

export type PointRules = Blocks<StyledPiece | Block<StyledPiece>>;
export type CouponRules = Blocks<Piece>;

export interface RankSection {
  title: string;
  titleTip?: string;
  dataTable?: { type: 'th' | 'td'; val: string }[][];
  pointList?: string[];
}

export interface WantTalk {
  title: string;
  section: { title: string; content: string }[];
}
