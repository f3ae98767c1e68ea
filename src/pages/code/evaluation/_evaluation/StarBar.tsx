import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { View } from 'react-native';
import { createStyles, u } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';
import { gradeText } from './grades';

interface Props {
  'aria-label'?: string;
  /** Score shown before the first tap; -1 for no stars. */
  defaultScore?: number;
  clickable?: boolean;
  size?: keyof typeof sizes;
  /** Width in design units; a screen is 750 units wide. */
  width?: number;
  onClick?: (score: number) => void;
}

const sizes = { small: 24, medium: 40, large: 46 };
const scores = [1, 2, 3, 4, 5];

export const StarBar = observer((props: Props) => {
  const { defaultScore = 5, clickable = true, size = 'medium', width, onClick } = props;
  const texts = useLang('evaluation');
  const [tapped, setTapped] = useState<number>();
  const score = tapped ?? defaultScore;
  const tap = (star: number) => {
    setTapped(star);
    onClick?.(star);
  };
  const style = [styles.bar, width ? { width: u(width / 2) } : styles.wide];
  const stars = scores.map((star) => (
    <ItemStar
      key={star}
      name={gradeText(texts, star)}
      isLit={star <= score}
      isChosen={star === score}
      size={u(sizes[size])}
      onPress={clickable ? () => tap(star) : undefined}
    />
  ));
  return clickable ? (
    <View role="radiogroup" aria-label={props['aria-label']} style={style}>
      {stars}
    </View>
  ) : (
    <View role="img" aria-label={`${score}/5`} style={style}>
      {stars}
    </View>
  );
});

interface StarProps {
  name?: string;
  isLit: boolean;
  isChosen: boolean;
  size: number;
  onPress?: () => void;
}

function ItemStar({ name, isLit, isChosen, size, onPress }: StarProps) {
  const src = `/img/code/evaluation/icon_pingfen_${isLit ? 'p' : 'n'}.png`;
  const star = <Icon src={src} style={{ width: size, height: size }} />;
  if (!onPress) return star;
  return (
    <Tappable
      role="radio"
      aria-checked={isChosen}
      aria-label={name}
      hitSlop={6}
      style={styles.star}
      onPress={onPress}
    >
      {star}
    </Tappable>
  );
}

const styles = createStyles({
  bar: { flexDirection: 'row', justifyContent: 'space-around' },
  star: { minHeight: 44, justifyContent: 'center' },
  wide: { alignSelf: 'stretch' },
});
