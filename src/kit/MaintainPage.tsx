import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { UiFeedback } from '#/adapter/uiFeedback';
import { type ApiResponse, noAnswer } from '#/api/client';
import { LangStore } from '#/lang/langStore';
import { together } from '#/lang/phrases';
import { useLang } from '#/store/context';
import { commonTexts } from '#/texts/common';
import { failurePictures } from './failurePictures';
import { Obstacle } from './Obstacle';
import { isDown } from './reason';
import { useRetry } from './useRetry';

interface Props {
  /** The page's latest response. */
  result?: ApiResponse;
  reFetchData: () => unknown;
}

const longestWait = 15;

/**
 * Covers a page while its server is busy or can't be reached. A busy server can be retried every 15
 * seconds, a lost connection at any time.
 */
export const MaintainPage = observer(({ result, reFetchData }: Props) => {
  const texts = useLang('index');
  const [seconds, setSeconds] = useState(longestWait);
  const busy = isDown(result);
  const { isAtWork, onPress } = useRetry(() => {
    void UiFeedback.showToast({ title: texts.common_loading ?? '' });
    setSeconds(longestWait);
    return reFetchData();
  }, busy);

  // biome-ignore lint/correctness/useExhaustiveDependencies: each answer ends the waiting for it
  useEffect(() => UiFeedback.hideLoading(), [result]);

  // Keeps counting whatever a retry brings, since responses may be late or unchanged.
  useEffect(() => {
    if (!busy) return;
    const timer = setInterval(() => setSeconds((left) => Math.max(0, left - 1)), 1000);
    return () => clearInterval(timer);
  }, [busy]);

  if (!result || !busy) return null;

  const isUnheard = Number(result.code) === noAnswer;
  const ready = isUnheard || seconds === 0;
  const usual = isUnheard ? commonTexts.noAnswer : texts.maintain_tip_h;

  const text = ready
    ? texts.maintain_tip_e
    : together(texts.maintain_tip_g, LangStore.template(commonTexts.secondsLeft, { seconds }));

  return (
    <Obstacle
      picture={isUnheard ? failurePictures.offline : '/img/common/limit-icon.gif'}
      reasons={[result.told?.desc || usual]}
      way={{ text, isAtWork, 'aria-disabled': !ready, onPress: () => ready && onPress() }}
    />
  );
});
