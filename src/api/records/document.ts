import { filledListOf, listOf, mapOf, oneOf, recordOf, type Shape, text } from '#/utils/shape';

// Documents of the chain, each in the structure that its page expects. They lose only the parts that
// can't be read.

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

const richPieceIn = recordOf<RichPiece>({ type: oneOf(['text']), text: '' }, 'type');
const richElementIn: Shape<RichElement> = recordOf<RichElement>({
  name: text,
  attrs: mapOf(text),
  children: listOf((sent) => richPieceIn(sent) ?? richElementIn(sent)),
});
export const richTextIn: Shape<RichText> = (sent) =>
  text(sent) ?? filledListOf(richElementIn)(sent);

export interface WalletLine {
  className: string;
  values: { val: string; className?: string }[];
}

/** A single line, or a group of paragraphs whose values are joined. */
export type WalletBlock = WalletLine | WalletGroup;

interface WalletGroup {
  type: string;
  listArr: WalletLine[];
}

const runIn = recordOf<WalletLine['values'][number]>({ val: '', className: '' });
const anyLineIn = recordOf<WalletLine>({ className: '', values: filledListOf(runIn) }, 'values');
/** Keeps only these two fields, because `listArr` would make it a group. */
const walletLineIn: Shape<WalletLine> = (sent) => {
  const line = anyLineIn(sent);
  return line && { className: line.className, values: line.values };
};
const walletGroupIn = recordOf<WalletGroup>(
  { type: '', listArr: filledListOf(walletLineIn) },
  'listArr',
);
export const walletCharterIn = filledListOf<WalletBlock>(
  (sent) => walletGroupIn(sent) ?? walletLineIn(sent),
);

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

/** Keeps only these two fields, because `val` would make it a piece. */
function blockOf<Content>(content: Shape<Content>): Shape<Block<Content>> {
  const values = filledListOf(content);
  const read = recordOf<Block<Content>>({ class: '', values }, 'values');
  return (sent) => {
    const block = read(sent);
    return block && { class: block.class, values: block.values };
  };
}

const blocksOf = <Content>(content: Shape<Content>): Shape<Blocks<Content>> =>
  filledListOf(blockOf(blockOf(blockOf(content))));

function pieceOrBlockOf<P extends Piece>(piece: Shape<P>): Shape<P | Block<P>> {
  const block = blockOf(piece);
  return (sent) => block(sent) ?? piece(sent);
}

const pieceIn = recordOf<Piece>({ val: '' });
const styledPieceIn = recordOf<StyledPiece>({ val: '', class: '' });

export interface RuleDocument {
  title: string;
  data: Blocks<Piece | Block<Piece>>;
}

export const rulesIn = recordOf<RuleDocument>(
  { title: '', data: blocksOf(pieceOrBlockOf(pieceIn)) },
  'data',
);

export type PointRules = Blocks<StyledPiece | Block<StyledPiece>>;
export const pointRulesIn: Shape<PointRules> = blocksOf(pieceOrBlockOf(styledPieceIn));

export type CouponRules = Blocks<Piece>;
export const couponRulesIn: Shape<CouponRules> = blocksOf(pieceIn);

export interface RankSection {
  title: string;
  titleTip: string;
  dataTable?: { type: 'th' | 'td'; val: string }[][];
  pointList: string[];
}

type Cell = NonNullable<RankSection['dataTable']>[number][number];

export const memberRanksIn = filledListOf(
  recordOf<RankSection>({
    title: '',
    titleTip: '',
    dataTable: filledListOf(filledListOf(recordOf<Cell>({ type: 'td', val: '' }))),
    pointList: [''],
  }),
);

export interface WantTalk {
  title: string;
  section: { title: string; content: string }[];
}

const talkIn = recordOf<WantTalk>({ title: '', section: [{ title: '', content: '' }] }, 'section');
/** Only the first entry counts. */
export const wantTalkIn: Shape<WantTalk> = (sent) => listOf(talkIn)(sent)?.[0];
