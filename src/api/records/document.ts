/** What the chain writes for its customers, each document in the shape that its page reads. */

/** An HTML text, or its elements. */
export type RichText = string | RichElement[];

export interface RichElement {
  /** The tag; a "div" without one. */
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

/** Lines of its own, or a group of paragraphs whose values run on. */
export type WalletBlock = WalletLine | { type: string; listArr: WalletLine[] };

export interface Block<Content> {
  class: string;
  values: Content[];
}

/** Texts lie in the third block. */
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
  /** Rows of cells. */
  dataTable?: { type: 'th' | 'td'; val: string }[][];
  pointList?: string[];
}

export interface WantTalk {
  title: string;
  section: { title: string; content: string }[];
}
