import type { FeedbackTemplate } from '#/api/records/order';
import type { Texts } from '#/lang/texts';

/** Ids of the answers on the server. */
export const SurveyOptionId = { STORENO: 1, STOREYES: 2, OUTNO: 3, OUTYES: 4 } as const;

export interface SurveyOption {
  id: (typeof SurveyOptionId)[keyof typeof SurveyOptionId];
  name?: string;
  /** Path on the CDN. */
  icon: string;
  isSatisfied: boolean;
}

export interface SurveyConfig {
  title?: string;
  desc?: string;
  /** The first answer is the satisfied one. */
  select: SurveyOption[];
}

/** "&&" stands for a line break. */
const lines = (text = '') => text.split('&&').join('\n');

/** Question about a pickup or delivery order, in the server's words if it has sent some. */
export function surveyOf(
  isTakeaway: boolean,
  texts: Texts<'code'>,
  template?: FeedbackTemplate,
): SurveyConfig {
  const { STORENO, STOREYES, OUTNO, OUTYES } = SurveyOptionId;
  const [title, desc, satisfied, other] = isTakeaway
    ? [
        texts.take_survey_out_title,
        texts.take_survey_out_desc,
        texts.take_survey_out_bad,
        texts.take_survey_out_good,
      ]
    : [
        texts.take_survey_take_title,
        texts.take_survey_take_desc,
        texts.take_survey_take_bad,
        texts.take_survey_take_good,
      ];
  return {
    title: template ? template.text : title,
    desc: template ? '' : lines(desc),
    select: [
      {
        id: isTakeaway ? OUTNO : STORENO,
        name: template?.positiveText ?? satisfied,
        icon: '/img/order/survey_good_icon.png',
        isSatisfied: true,
      },
      {
        id: isTakeaway ? OUTYES : STOREYES,
        name: template?.negativeText ?? other,
        icon: '/img/order/survey_toobad_icon.png',
        isSatisfied: false,
      },
    ],
  };
}

/** Thanks for a negative answer. */
export const thankSurvey = (texts: Texts<'code'>) => ({
  title: texts.take_survey_thank_title,
  desc: lines(texts.take_survey_thank_desc),
});
