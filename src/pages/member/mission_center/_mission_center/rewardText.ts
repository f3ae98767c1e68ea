import type { MissionReward } from '#/api/records/mission';
import { LangStore } from '#/lang/langStore';
import { together } from '#/lang/phrases';
import { memberTexts } from '#/texts/member';

const ofNebbix = 1;

/**
 * Formats a reward like "积分+10 经验值+5"; in English the numbers come first. `ordinary` is the name of
 * experience that doesn't belong to the paid membership.
 */
export function rewardText({ score, exp, expType }: MissionReward, ordinary = '') {
  const texts = LangStore.getLang('', 'mission_center');
  const { experienceBehind } = memberTexts;
  const kind = expType === ofNebbix ? texts.common_memberstar : ordinary;
  const points = experienceBehind
    ? together(`+${score}`, texts.common_points)
    : together(texts.common_points, `+${score}`);
  const experience = experienceBehind
    ? together(`+${exp}`, kind, experienceBehind)
    : together(kind, texts.mission_center_experience, `+${exp}`);
  return [score && points, exp && experience].filter(Boolean).join(' ');
}
