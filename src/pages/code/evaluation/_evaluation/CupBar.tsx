import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Text, View } from 'react-native';
import { SatisfactionLevel } from '#/api/records/evaluation';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';

interface Props {
  'aria-label'?: string;
  /** The level that is chosen at first. */
  value?: SatisfactionLevel | null;
  clickable?: boolean;
  onClick?: (level: SatisfactionLevel) => void;
}

const { BU_MAN_YI, YI_BAN, MAN_YI } = SatisfactionLevel;
const levels = [
  { level: BU_MAN_YI, text: 'evaluation_bumanyi', picture: 'icon_bmy' },
  { level: YI_BAN, text: 'evaluation_yiban', picture: 'icon_yiban' },
  { level: MAN_YI, text: 'evaluation_manyi', picture: 'icon_my' },
] as const;

/** Asks how satisfied the customer is with the delivery. */
export const CupBar = observer((props: Props) => {
  const { value = MAN_YI, clickable = true, onClick } = props;
  const texts = useLang('evaluation');
  const [chosen, setChosen] = useState(value);
  return (
    <View role="radiogroup" aria-label={props['aria-label']} style={styles.bar}>
      {levels.map(({ level, text, picture }) => {
        const isChosen = level === chosen;
        const src = `/img/code/evaluation/${picture}${isChosen ? '_p' : ''}.png`;
        return (
          <Tappable
            key={level}
            role="radio"
            aria-checked={isChosen}
            disabled={!clickable}
            style={styles.level}
            onPress={() => {
              setChosen(level);
              onClick?.(level);
            }}
          >
            <Icon src={src} style={styles.picture} />
            <Text style={[styles.text, isChosen && styles.chosen]}>{texts[text]}</Text>
          </Tappable>
        );
      })}
    </View>
  );
});

const styles = createStyles({
  bar: { flexDirection: 'row', justifyContent: 'space-around' },
  level: { minWidth: 80, alignItems: 'center', gap: 6 },
  picture: { width: 48, height: 48 },
  text: { ...type.text, color: colors.quiet },
  chosen: { color: colors.ink },
});
