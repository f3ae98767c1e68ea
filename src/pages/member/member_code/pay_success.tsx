import { Text, View } from 'react-native';
import { withSign } from '#/adapter/money';
import { Navigator } from '#/adapter/navigate';
import { type RouteParams, routes } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { together } from '#/lang/phrases';
import { Page } from '#/pages/Page';

/** Result of a payment at a shop's till. */
export default class PaySuccessPage extends Page<
  RouteParams['/pages/member/member_code/pay_success']
> {
  static override settings = { navigationStyle: 'custom' as const, backgroundColor: '#fff' };

  render() {
    const texts = this.texts('member_code');
    const price = Number(this.params.price);
    return (
      <View style={styles.page}>
        <Icon src="/img/my/zhifuchenggong.png" style={styles.image} />
        <Text role="heading" style={styles.title}>
          {texts.member_code_pay_success}
        </Text>
        {price > 0 && (
          <Text style={styles.price}>{withSign(together(texts.unit, price), 'CNY')}</Text>
        )}
        <Button
          style={styles.button}
          text={texts.member_code_pay_complete}
          onPress={() => Navigator.tab(routes.code)}
        />
      </View>
    );
  }
}

const styles = createStyles({
  page: { alignItems: 'center', paddingTop: 130, paddingHorizontal: 32 },
  image: { width: 180, height: 150 },
  title: { ...type.heading, marginTop: 16 },
  price: { ...type.figure, marginTop: 8 },
  button: { marginTop: 48 },
});
