import { Text, View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { colors } from '#/config/colors';
import { type RouteParams, routes } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { Page } from '#/pages/Page';

export default class EvaluationFinishPage extends Page<
  RouteParams['/pages/code/evaluation/finish/index']
> {
  static override settings = { backgroundColor: colors.ground };

  override componentDidMount() {
    this.setTitle(() => this.texts('evaluation').evaluation_finish);
  }

  render() {
    const texts = this.texts('evaluation');
    const { score } = this.params;
    const isSorry = !!score && Number(score) < 3;
    return (
      <View style={styles.page}>
        <Icon
          src={`/img/code/evaluation/${isSorry ? 'ic_sorry' : 'ic_perfect'}.png`}
          style={styles.picture}
        />
        <Text role="heading" style={styles.title}>
          {texts.evaluation_thanks}
        </Text>
        <Text style={styles.tip}>
          {isSorry ? texts.evaluation_thanks_tip1 : texts.evaluation_thanks_tip2}
        </Text>
        <Button
          kind="second"
          size="medium"
          text={texts.evaluation_back_home}
          style={styles.button}
          onPress={() => Navigator.tab(routes.code)}
        />
      </View>
    );
  }
}

const styles = createStyles({
  page: { alignItems: 'center', paddingHorizontal: 32, paddingTop: 64, paddingBottom: 32 },
  picture: { width: 140, height: 140 },
  title: { ...type.heading, marginTop: 20, textAlign: 'center' },
  tip: { ...type.text, marginTop: 10, textAlign: 'center' },
  button: { marginTop: 36 },
});
