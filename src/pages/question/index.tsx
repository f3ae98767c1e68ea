import { Text, View } from 'react-native';
import { asksForLogin } from '#/api/client';
import { getQuestion } from '#/api/document';
import type { FaqDocument, FaqGroup } from '#/api/records/faq';
import { colors } from '#/config/colors';
import type { RouteParams } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { NoMoreLine } from '#/kit/NoMoreLine';
import { type } from '#/kit/type';
import { protocolTexts } from '#/texts/protocol';
import { DocumentPage } from '../DocumentPage';
import { FaqAnswerBlock } from './_question/FaqAnswerBlock';

/** Frequently asked questions with their answers. */
export default class FaqPage extends DocumentPage<
  FaqDocument,
  RouteParams['/pages/question/index']
> {
  protected override closesWhenRefused = true;

  protected override title(document?: FaqDocument) {
    return document?.title || this.texts('about_vy').about_vy_question;
  }

  protected async ask() {
    const { name = '' } = this.params;
    const answer = await getQuestion(/^[\w-]+$/.test(name) ? name : 'common');
    // Guests get a message that the page is for members, instead of a login.
    return asksForLogin(answer.code) ? { ...answer, code: 403 } : answer;
  }

  protected draw({ data }: FaqDocument) {
    return (
      <>
        {data.map(this.group)}
        {data.length > 0 && <NoMoreLine text={protocolTexts.noMoreQuestions} />}
      </>
    );
  }

  private group = ({ title, list }: FaqGroup, index: number) => (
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

const styles = createStyles({
  next: { borderTopWidth: 10, borderColor: colors.ground },
  title: { ...type.heading, paddingHorizontal: 20, paddingVertical: 14 },
});
