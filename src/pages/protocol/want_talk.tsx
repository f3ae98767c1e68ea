import { Text, View } from 'react-native';
import { getWantTalk } from '#/api/document';
import type { WantTalk } from '#/api/records/document';
import { createStyles } from '#/framework/units';
import { type } from '#/kit/type';
import { DocumentPage } from '../DocumentPage';

export default class WantTalkPage extends DocumentPage<WantTalk> {
  protected ask() {
    return getWantTalk(this.user.lang);
  }

  protected draw(talk: WantTalk) {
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
