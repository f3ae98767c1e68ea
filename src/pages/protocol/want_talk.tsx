import { Text, View } from 'react-native';
import { LogReporter } from '#/adapter/logReporter';
import { getWantTalk } from '#/api/agreement';
import type { WantTalk } from '#/api/records/document';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { DocumentPage } from '../DocumentPage';

export default class WantTalkPage extends DocumentPage<WantTalk[]> {
  protected place = 'pages/protocol/want_talk';
  protected override waiting = undefined;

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
            <Text style={styles.heading}>{title}</Text>
            <Text style={styles.content}>{content}</Text>
          </View>
        ))}
      </View>
    );
  }
}

const styles = createStyles({
  page: { paddingHorizontal: 24, paddingTop: 16, paddingBottom: 48 },
  title: { fontSize: 22, lineHeight: 32, color: colors.ink, textAlign: 'center' },
  heading: {
    marginTop: 32,
    marginBottom: 10,
    fontSize: 16,
    lineHeight: 24,
    fontWeight: 'bold',
    color: colors.ink,
    textAlign: 'center',
  },
  content: { fontSize: 14, lineHeight: 24, color: colors.text },
});
