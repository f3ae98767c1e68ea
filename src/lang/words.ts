import { LangStore } from './langStore';

/**
 * Where words begin in Japanese names: after particles, where the script changes, and before words that often end a
 * name, as in "ミルクティー". Phones have no `Intl.Segmenter`.
 */
const wordStart =
  /(?<=[がでとなにのはへもやを])(?=[ァ-ヶ一-龠])|(?<=[ぁ-ん]{2}|[一-龠々])(?=[ァ-ヶ])|(?<=[ァ-ヶー])(?=[一-龠]{2}|ティー|ミルク|フルーツ|チーズ|ラテ|ボックス|セット|ケーキ|コーヒー|ドリンク|スイーツ)/u;

/** Before a Chinese or Japanese letter, unless it is one that no line begins with. */
const letterStart =
  /(?<=[ -])|(?=[\u2e80-\u9fff])(?![、。」ーぁぃぅぇぉっゃゅょァィゥェォッャュョ])/u;

/** The pieces of a text between which a line can end. */
export const piecesOf = (text: string) => text.split(letterStart);

/** The pieces of a name, whose Japanese words stay whole. */
export const wordsOf = (name: string) =>
  LangStore._lang === 'ja-JP' ? name.split(wordStart) : piecesOf(name);
