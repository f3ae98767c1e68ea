import type { MissionReward } from '#/api/records/mission';
import { LangStore } from '#/lang/langStore';
import type { Texts } from '#/lang/texts';

const ofNebbix = 1;

/** "+10 points · +5 experience" */
export function rewardText({ score, exp, expType }: MissionReward, texts: Texts<'mission_center'>) {
  const experience =
    expType === ofNebbix
      ? texts.mission_center_reward_nebbix
      : texts.mission_center_reward_experience;
  return [
    score ? LangStore.template(texts.mission_center_reward_points, { count: `+${score}` }) : '',
    exp ? LangStore.template(experience, { count: `+${exp}` }) : '',
  ]
    .filter(Boolean)
    .join(' · ');
}
