import { useState } from 'react';
import { Text, View } from 'react-native';
import { getQuestion } from '#/api/invoice';
import type { InvoiceHelpGroup } from '#/api/records/invoice';
import { Answered } from '#/components/Answered';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Blocks } from '#/kit/Blocks';
import { Icon } from '#/kit/Icon';
import { textStyles, type } from '#/kit/type';
import { Page } from '#/pages/Page';
import { Tappable } from '#/platform/Tappable';

/** Group of questions that unfolds to show the answers. */
function InvoiceHelpItem({ questions: { title, list } }: { questions: InvoiceHelpGroup }) {
  const [isOpen, setIsOpen] = useState(false);
  return (
    <View style={styles.group}>
      <Tappable aria-expanded={isOpen} style={styles.head} onPress={() => setIsOpen(!isOpen)}>
        <Text style={styles.title}>{title}</Text>
        <Icon
          src="/img/invoice/arrow_down.png"
          style={[styles.arrow, isOpen && { transform: [{ rotate: '180deg' }] }]}
        />
      </Tappable>
      {isOpen && (
        <View style={styles.answers}>
          {list.map(({ key, content, details }) => (
            <View key={key} style={styles.answer}>
              <Text style={textStyles.text}>{key}.</Text>
              <View style={styles.words}>
                <Text style={textStyles.text}>{content}</Text>
                {details.map(({ index, detail }) => (
                  <Text key={index} style={textStyles.text}>
                    {index}. {detail}
                  </Text>
                ))}
              </View>
            </View>
          ))}
        </View>
      )}
    </View>
  );
}

export default class InvoiceHelpPage extends Page {
  static override settings = { disableScroll: true, backgroundColor: colors.ground };

  private readonly questions = this.answerTo(getQuestion);

  override componentDidMount() {
    this.setTitle(() => this.texts('invoice').invoice_open_help);
    void this.questions.load();
  }

  render() {
    return (
      <Answered answer={this.questions}>
        {(groups) => (
          <Blocks>
            {groups.map((questions, place) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: titles may be missing
              <InvoiceHelpItem key={place} questions={questions} />
            ))}
          </Blocks>
        )}
      </Answered>
    );
  }
}

const styles = createStyles({
  group: { paddingHorizontal: 16, backgroundColor: '#fff' },
  head: { minHeight: 56, flexDirection: 'row', alignItems: 'center', gap: 12 },
  title: { ...type.label, flex: 1 },
  arrow: { width: 12, height: 12 },
  answers: { gap: 12, paddingBottom: 16 },
  answer: { flexDirection: 'row', gap: 8 },
  words: { flex: 1, gap: 4 },
});
