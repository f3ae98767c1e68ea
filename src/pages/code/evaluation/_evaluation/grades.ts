import type { Texts } from '#/lang/texts';

type EvaluationTexts = Texts<'evaluation'>;

export const gradeText = (texts: EvaluationTexts, score: number) =>
  [
    texts.evaluation_chaping,
    texts.evaluation_bumanyi,
    texts.evaluation_yiban,
    texts.evaluation_manyi,
    texts.evaluation_chaobang,
  ][score - 1];
