import { View } from 'react-native';
import type { RichText } from '#/api/records/document';
import { RichTextWebView } from '#/components/richText/RichTextWebView';
import { createStyles } from '#/framework/units';
import { DocumentPage } from '#/pages/DocumentPage';

export abstract class RichTextPage<Params extends object = object> extends DocumentPage<
  RichText,
  Params
> {
  protected override closesWhenRefused = true;

  protected draw(nodes: RichText) {
    return (
      <View style={styles.page}>
        <RichTextWebView nodes={nodes} />
      </View>
    );
  }
}

const styles = createStyles({ page: { paddingHorizontal: 20, paddingVertical: 16 } });
