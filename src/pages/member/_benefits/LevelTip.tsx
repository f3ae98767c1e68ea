import { observer } from 'mobx-react-lite';
import { Text } from 'react-native';
import { createStyles } from '#/framework/units';
import { Box } from '#/kit/Box';
import { Button } from '#/kit/Button';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { useLang } from '#/store/context';
import type { Tier } from './BenefitLevelCard';

interface Props {
  text: string;
  tier: Tier;
  onClose: () => void;
}

export const LevelTip = observer(({ text, tier, onClose }: Props) => {
  const { common_i_know } = useLang('common');
  return (
    <Box name={text} style={styles.card} onClose={onClose}>
      <Icon
        src={`/img/my/member_benefits/me_rights_popup_img_${tier}.png`}
        style={styles.picture}
      />
      <Text style={styles.text}>{text}</Text>
      <Button size="medium" text={common_i_know} style={styles.button} onPress={onClose} />
    </Box>
  );
});

const styles = createStyles({
  card: { padding: 0, overflow: 'hidden' },
  picture: { width: '100%', aspectRatio: 386 / 190 },
  text: { ...type.text, padding: 20, textAlign: 'center' },
  button: { marginHorizontal: 20, marginBottom: 20 },
});
