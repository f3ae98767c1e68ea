import { observer } from 'mobx-react-lite';
import { useEffect, useMemo, useReducer, useState } from 'react';
import { Text, View } from 'react-native';
import type { ScoreLabelChoice } from '#/api/records/evaluation';
import { createStyles } from '#/framework/units';
import { type } from '#/kit/type';
import { useLang } from '#/store/context';
import type { ChoiceValue } from './choiceValue';
import { gradeText } from './grades';
import { MultiChoiceList } from './MultiChoiceList';
import { StarBar } from './StarBar';
import { type ScoreEntry, withLabels, withScore } from './scores';

interface Props {
  scoreLabels: ScoreEntry[];
  /** What is chosen when the ratings appear. */
  first: ScoreLabelChoice[];
  onChange: (choices: ScoreLabelChoice[]) => void;
}

type Change = (choices: ScoreLabelChoice[]) => ScoreLabelChoice[];

/** Star ratings for single aspects of an order, with labels that give reasons. */
export function ScoreLabels({ scoreLabels, first, onChange }: Props) {
  const [choices, change] = useReducer(
    (before: ScoreLabelChoice[], next: Change) => next(before),
    first,
  );
  useEffect(() => onChange(choices), [choices, onChange]);

  const rows = useMemo(
    () =>
      scoreLabels.map((entry) => ({
        entry,
        onChoice: (chosen: ChoiceValue[]) => change((all) => withLabels(all, entry, chosen)),
        onScoreChange: (score: number) => change((all) => withScore(all, entry, score)),
      })),
    [scoreLabels],
  );
  return rows.map(({ entry, ...handlers }) => (
    <StarChoiceBar
      key={entry.id}
      title={entry.name}
      first={choices.filter((choice) => choice.order_score_item_id === entry.id)}
      choiceValues={entry.labels}
      {...handlers}
    />
  ));
}

interface BarProps {
  title: string;
  first: ScoreLabelChoice[];
  choiceValues: ScoreEntry['labels'];
  onChoice: (chosen: ChoiceValue[]) => void;
  onScoreChange: (score: number) => void;
}

const StarChoiceBar = observer((props: BarProps) => {
  const { title, first, choiceValues, onChoice, onScoreChange } = props;
  const texts = useLang('evaluation');
  const [score, setScore] = useState(first[0]?.score ?? 0);
  const labels = choiceValues.get(score);
  const rate = (stars: number) => {
    setScore(stars);
    onScoreChange(stars);
  };
  return (
    <>
      <View style={styles.row}>
        <Text numberOfLines={2} style={styles.name}>
          {title}
        </Text>
        <StarBar
          aria-label={title}
          size="small"
          width={368}
          defaultScore={score || -1}
          onClick={rate}
        />
        <Text numberOfLines={2} style={styles.grade}>
          {gradeText(texts, score)}
        </Text>
      </View>
      {labels && (
        <MultiChoiceList
          values={labels}
          first={first.flatMap(({ id }) => id ?? [])}
          onChoice={onChoice}
        />
      )}
    </>
  );
});

const styles = createStyles({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
  name: { ...type.label, minWidth: 76 },
  grade: { ...type.note, width: 76, textAlign: 'right' },
});
