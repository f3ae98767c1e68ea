import { observer } from 'mobx-react-lite';
import { Button } from '#/kit/Button';
import { Foot } from '#/kit/Foot';
import { useLang } from '#/store/context';
import { type GiftView, obstacleOf } from './obstacle';
import { hasOptions } from './options';

/** The exchange button, or a disabled one with the reason. */
export const GiftFoot = observer(({ view, onPress }: { view: GiftView; onPress: () => void }) => {
  const texts = useLang('mall');
  const obstacle = obstacleOf(view, texts);
  const way = hasOptions(view.product)
    ? texts.mall_detail_choose_type
    : texts.mall_detail_exchange_now;
  return (
    <Foot>
      <Button text={obstacle ?? way} disabled={!!obstacle} onPress={onPress} />
    </Foot>
  );
});
