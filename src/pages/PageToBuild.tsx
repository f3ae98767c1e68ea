import { Image, Text, View } from 'react-native';
import { getSrc } from '../adapter/imageUtil';
import { currentPages } from '../framework/stack';
import { createStyles } from '../framework/units';
import { Page } from './Page';

/** Stands for every page that its family doesn't have yet. */
export default class PageToBuild extends Page {
  private path = currentPages().at(-1)?.path;

  render() {
    return (
      <View style={styles.page}>
        <Image
          style={styles.drink}
          source={{ uri: getSrc('/img/product/grape-cheese.png', 400) }}
        />
        <Text style={styles.title}>{this.texts('common').common_coming_soon}</Text>
        <Text style={styles.path}>{this.path}</Text>
      </View>
    );
  }
}

const styles = createStyles({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 8, padding: 24 },
  drink: { width: 200, height: 200, borderRadius: 100, marginBottom: 16 },
  title: { fontSize: 17, color: '#343434', textAlign: 'center' },
  path: { fontSize: 13, color: '#999' },
});
