import { Text, View } from 'react-native';
import { Page } from '../framework/page';
import { currentPages } from '../framework/stack';
import { createStyles } from '../framework/units';

/** Stands in the page table for every page that isn't built yet. */
export default class PageToBuild extends Page {
  private path = currentPages().at(-1)?.path;

  render() {
    return (
      <View style={styles.page}>
        <Text style={styles.title}>即将上线</Text>
        <Text style={styles.path}>{this.path}</Text>
      </View>
    );
  }
}

const styles = createStyles({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 8, padding: 24 },
  title: { fontSize: 17, color: '#343434' },
  path: { fontSize: 13, color: '#999' },
});
