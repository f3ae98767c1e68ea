import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { Foot } from '#/kit/Foot';
import { textStyles, type } from '#/kit/type';
import { useLang } from '#/store/context';
import { type GiftView, obstacleOf } from './obstacle';
import { hasOptions } from './options';

interface Props {
  view: GiftView;
  onPress: () => void;
  /** To the other gifts. */
  goBack: () => void;
}

/** The way to the gift; or why there is none, and what the customer can do about it. */
export const GiftFoot = observer(({ view, onPress, goBack }: Props) => {
  const texts = useLang('mall');
  const obstacle = obstacleOf(view, texts);
  if (obstacle) {
    const { text, to } = obstacle.way;
    return (
      <Foot style={styles.foot}>
        <Text style={styles.reason}>{obstacle.reason}</Text>
        <Button
          kind="second"
          text={text}
          style={styles.button}
          onPress={() => (to ? Navigator.to(to) : goBack())}
        />
      </Foot>
    );
  }
  return (
    <Foot style={styles.foot}>
      <View style={styles.about}>
        <Text style={textStyles.note}>{texts.mall_canuse_point}</Text>
        <Text style={textStyles.item}>{view.points ?? ' '}</Text>
      </View>
      <Button
        text={
          hasOptions(view.product) ? texts.mall_detail_choose_type : texts.mall_detail_exchange_now
        }
        style={styles.button}
        onPress={onPress}
      />
    </Foot>
  );
});

const styles = createStyles({
  foot: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  about: { flex: 1 },
  reason: { ...type.label, flex: 1 },
  button: { flex: 1.1 },
});
