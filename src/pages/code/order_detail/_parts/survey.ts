import type { FeedbackTemplate } from '#/api/records/order';
import type { Texts } from '#/lang/texts';

/** What the server knows the answers by. */
export const SurveyOptionId = { STORENO: 1, STOREYES: 2, OUTNO: 3, OUTYES: 4 } as const;

export interface SurveyOption {
  id: (typeof SurveyOptionId)[keyof typeof SurveyOptionId];
  name?: string;
  /** Its path on the CDN. */
  icon: string;
  isSatisfied: boolean;
}

export interface SurveyConfig {
  title?: string;
  desc?: string;
  /** The satisfied answer first. */
  select: SurveyOption[];
}

/** "&&" begins a line. */
const lines = (text = '') => text.split('&&').join('\n');

/** The question about a pickup or a delivery, in the server's own words if it has some. */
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

/** For whoever wasn't satisfied. */
export const thankSurvey = (texts: Texts<'code'>) => ({
  title: texts.take_survey_thank_title,
  desc: lines(texts.take_survey_thank_desc),
});
