import { Fragment } from 'react';
import { Text, View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { GetRoutePassParamSingleton } from '#/adapter/routePassParams';
import { track } from '#/api/analytics';
import type { MallRefundType } from '#/api/records/refund';
import { IEventName } from '#/config/analyticsEvents';
import { colors } from '#/config/colors';
import { type RouteParams, routes } from '#/config/routes';
import { url } from '#/framework/address';
import { createStyles } from '#/framework/units';
import { Block } from '#/kit/Block';
import { Blocks } from '#/kit/Blocks';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { Page } from '#/pages/Page';
import { Tappable } from '#/platform/Tappable';
import { refundTypeRouter } from '#/store/orderConstants';
import { CardLine } from '../_order/DetailCard';
import { RefundedGoods } from '../_refund/RefundedGoods';
import { refundGoods } from '../_refund/refundGoods';

/** Choice between returning the goods and a refund only. */
export default class RefundTypePage extends Page<RouteParams['/pages/code/refund_type/index']> {
  static override settings = { disableScroll: true, backgroundColor: colors.ground };

  readonly goods = refundGoods()?.goods ?? [];

  override componentDidMount() {
    this.setTitle(() => this.texts('refund').refund_select_title);
    this.closeForNextCustomer();
    if (!this.goods.length) Navigator.tab(routes.code);
  }

  private choose(refundType: MallRefundType) {
    const { orderNo = '', isAgain } = this.params;
    const refundStatus = refundType === 2 ? 'a' : 'b';
    track(IEventName.STORE_REFUND_GOODS, '百货商城退款', { refundStatus });
    GetRoutePassParamSingleton().mallRefundGoods = { refundOrderNo: orderNo, goods: this.goods };
    Navigator.redirect(
      url(routes.refundApplyMall, {
        pagefrom: refundTypeRouter.SHOPPING_MALL,
        refundType,
        // Goods can only be returned once they have arrived.
        goodStateN: refundType === 2 ? 3 : 1,
        isAgain,
      }),
    );
  }

  render() {
    const texts = this.texts('refund');
    const ways = [
      { refundType: 2, name: texts.refund_type1_name, about: texts.refund_type1_desc },
      { refundType: 1, name: texts.refund_type2_name, about: texts.refund_type2_desc },
    ] as const;
    return (
      <Blocks>
        <Block>
          <RefundedGoods hasFullPrice goods={this.goods} />
        </Block>
        <Block style={styles.block}>
          {ways.map(({ refundType, name, about }, index) => (
            <Fragment key={refundType}>
              {index > 0 && <CardLine />}
              <Tappable
                aria-label={name}
                style={styles.row}
                onPress={() => this.choose(refundType)}
              >
                <View style={styles.about}>
                  <Text style={styles.name}>{name}</Text>
                  <Text style={styles.quiet}>{about}</Text>
                </View>
                <Icon src="/img/common/more-arrow-right.png" style={styles.arrow} />
              </Tappable>
            </Fragment>
          ))}
        </Block>
      </Blocks>
    );
  }
}

const styles = createStyles({
  block: { gap: 0, paddingVertical: 0 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 16 },
  about: { flex: 1, gap: 4 },
  name: type.label,
  quiet: type.note,
  arrow: { width: 16, height: 16 },
});
