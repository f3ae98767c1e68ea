import { LangStore } from './langStore';

/**
 * Where words begin in Japanese names: after particles, where the script changes, and before words that often end a
 * name, as in "ミルクティー". Phones have no `Intl.Segmenter`.
 */
const wordStart =
  /(?<=[がでとなにのはへもやを])(?=[ァ-ヶ一-龠])|(?<=[ぁ-ん]{2}|[一-龠々])(?=[ァ-ヶ])|(?<=[ァ-ヶー])(?=[一-龠]{2}|ティー|ミルク|フルーツ|チーズ|ラテ|ボックス|セット|ケーキ|コーヒー|ドリンク|スイーツ)/u;

/** The pieces of a text between which a line can end. Chinese can end anywhere. */
export const wordsOf = (text: string) =>
  text.split(LangStore._lang === 'ja-JP' ? wordStart : /(?<=[ -])|(?=[\u2e80-\u9fff])/);
