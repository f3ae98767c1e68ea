import type { MissionReward } from '#/api/records/mission';
import { LangStore } from '#/lang/langStore';
import { memberTexts } from '#/texts/member';

const ofNebbix = 1;

/** "+10 points · +5 experience" */
export function rewardText({ score, exp, expType }: MissionReward) {
  const experience = expType === ofNebbix ? memberTexts.rewardNebbix : memberTexts.rewardExperience;
  return [
    score ? LangStore.template(memberTexts.rewardPoints, { count: `+${score}` }) : '',
    exp ? LangStore.template(experience, { count: `+${exp}` }) : '',
  ]
    .filter(Boolean)
    .join(' · ');
}
