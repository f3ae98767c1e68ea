import { Text, View } from 'react-native';
import { LogReporter } from '#/adapter/logReporter';
import { getWantTalk } from '#/api/agreement';
import type { WantTalk } from '#/api/records/document';
import { createStyles } from '#/framework/units';
import { type } from '#/kit/type';
import { DocumentPage } from '../DocumentPage';

export default class WantTalkPage extends DocumentPage<WantTalk[]> {
  protected place = 'pages/protocol/want_talk';

  protected ask() {
    return getWantTalk(this.user.lang);
  }

  protected override report(error: unknown) {
    void LogReporter.script(error, this.place, { method: 'getWantTalkData' });
  }

  protected draw([talk]: WantTalk[]) {
    if (!talk) return null;
    return (
      <View style={styles.page}>
        <Text role="heading" style={styles.title}>
          {talk.title}
        </Text>
        {talk.section.map(({ title, content }) => (
          <View key={title}>
            <Text role="heading" style={styles.heading}>
              {title}
            </Text>
            <Text style={styles.content}>{content}</Text>
          </View>
        ))}
      </View>
    );
  }
}

const styles = createStyles({
  page: { paddingHorizontal: 24, paddingTop: 16, paddingBottom: 48 },
  title: { ...type.title, textAlign: 'center' },
  heading: { ...type.heading, marginTop: 32, marginBottom: 10, textAlign: 'center' },
  content: type.text,
});
