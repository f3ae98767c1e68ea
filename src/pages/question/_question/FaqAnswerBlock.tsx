import { createElement, type ReactNode, useState } from 'react';
import { Text, View } from 'react-native';
import type { FaqAnswer, FaqCell, FaqQuestion } from '#/api/records/faq';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';

/** A question that expands to show its answer. */
export function FaqAnswerBlock({ item }: { item: FaqQuestion }) {
  const [isOpen, setIsOpen] = useState(false);
  return (
    <View style={styles.block}>
      <Tappable
        aria-expanded={isOpen}
        style={styles.question}
        onPress={() => setIsOpen((before) => !before)}
      >
        <Text style={styles.questionText}>{item.question}</Text>
        <Icon
          src="/img/common/gray_arrow_down.png"
          style={[styles.arrow, isOpen && styles.turned]}
        />
      </Tappable>
      {isOpen && <View style={styles.answer}>{answerBody(item.answer)}</View>}
    </View>
  );
}

// The parts never change places, so they need no keys.
const box = (style: object, parts: ReactNode[]) => createElement(View, { style }, ...parts);

function answerBody(answer: FaqAnswer) {
  if (answer.type === 'text') return <Text style={styles.text}>{answer.content}</Text>;
  if (answer.type === 'point') {
    return answer.content.map((point) => (
      <Text key={point} style={styles.text}>
        •{point}
      </Text>
    ));
  }
  if (answer.type === 'other') return null;
  const { table, label } = answer.content;
  return (
    <View style={styles.table}>
      {box(
        styles.grid,
        table.map((row) => box(styles.row, row.map(cell))),
      )}
      <Text style={[styles.text, styles.label]}>{label}</Text>
    </View>
  );
}

const cell = ({ class: kind, val }: FaqCell) => (
  <View style={[styles.cell, kind === 'th' && styles.head]}>
    <Text style={[styles.cellText, kind === 'th' && styles.headText]}>{val}</Text>
  </View>
);

const styles = createStyles({
  block: { borderTopWidth: 1, borderColor: colors.line },
  question: {
    minHeight: 50,
    paddingHorizontal: 20,
    paddingVertical: 12,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
  },
  questionText: { ...type.label, flex: 1 },
  arrow: { width: 14, height: 14 },
  turned: { transform: [{ rotate: '180deg' }] },
  answer: { paddingHorizontal: 20, paddingVertical: 14, gap: 6, backgroundColor: colors.ground },
  text: type.text,
  table: { width: '80%', alignSelf: 'center' },
  grid: { borderTopWidth: 1, borderLeftWidth: 1, borderColor: '#DFDBD6' },
  row: { flexDirection: 'row' },
  cell: {
    width: '50%',
    paddingHorizontal: 6,
    paddingVertical: 8,
    justifyContent: 'center',
    borderRightWidth: 1,
    borderBottomWidth: 1,
    borderColor: '#DFDBD6',
    backgroundColor: '#fff',
  },
  head: { backgroundColor: '#EFEBE6' },
  cellText: { ...type.text, textAlign: 'center' },
  headText: type.label,
  label: { marginTop: 8 },
});
