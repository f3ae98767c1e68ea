import { Image, Text, View } from 'react-native';
import { getSrc } from '#/adapter/imageUtil';
import { leavePage } from '#/framework/stack';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { type } from '#/kit/type';
import { Page } from './Page';

/** Stands for every page that its family doesn't have yet. */
export default class PageToBuild extends Page {
  render() {
    const texts = this.texts('common');
    return (
      <View style={styles.page}>
        <Image
          alt=""
          style={styles.drink}
          source={{ uri: getSrc('/img/product/grape-cheese.png', 400) }}
        />
        <Text style={styles.title}>{texts.common_coming_soon}</Text>
        <Button
          kind="second"
          size="medium"
          text={texts.common_back}
          style={styles.back}
          onPress={leavePage}
        />
      </View>
    );
  }
}

const styles = createStyles({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 24, padding: 24 },
  drink: { width: 200, height: 200, borderRadius: 100 },
  title: { ...type.heading, textAlign: 'center' },
  back: { minWidth: 160 },
});
