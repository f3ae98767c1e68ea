import { observable } from 'mobx';
import { Text, View } from 'react-native';
import { getQuestion } from '#/api/member';
import type { FaqDocument, FaqGroup } from '#/api/records/faq';
import { colors } from '#/config/colors';
import type { RouteParams } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { DocumentPage } from '../DocumentPage';
import { FaqAnswerBlock } from './_question/FaqAnswerBlock';

/** What customers often ask, with the answers. */
export default class FaqPage extends DocumentPage<
  FaqDocument,
  RouteParams['/pages/question/index']
> {
  @observable accessor documentTitle = '';
  protected place = '/pages/question/index';
  protected override closesWhenRefused = true;

  protected override title() {
    return this.documentTitle || this.texts('about_vy').about_vy_question;
  }

  protected ask() {
    const { name = '' } = this.params;
    return getQuestion(/^[\w-]+$/.test(name) ? name : 'common');
  }

  protected draw({ title, data }: FaqDocument) {
    const groups = data.map((group, index) => this.group(group, index));
    this.documentTitle = title;
    if (!groups.length) return null;
    return (
      <>
        {groups}
        <View style={styles.end}>
          <Text style={styles.endText}>{this.texts('common').common_no_more}</Text>
        </View>
      </>
    );
  }

  private group({ title, list = [] }: FaqGroup, index: number) {
    return (
      <View key={`${title} ${index}`} style={index > 0 && styles.next}>
        {!!title && (
          <Text role="heading" style={styles.title}>
            {title}
          </Text>
        )}
        {list.map((item) => (
          <FaqAnswerBlock key={item.question} item={item} />
        ))}
      </View>
    );
  }
}

const styles = createStyles({
  next: { borderTopWidth: 10, borderColor: colors.ground },
  title: {
    paddingHorizontal: 20,
    paddingVertical: 14,
    fontSize: 16,
    lineHeight: 22,
    fontWeight: '600',
    color: colors.ink,
  },
  end: {
    height: 50,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.ground,
  },
  endText: { fontSize: 12, color: colors.quiet },
});
