import { Refusal } from '../../routes';
import { words } from '../../wording';

/** Reasons for refusing an order. The app has its own text for most codes, but not for 1135. */
export const refusals = {
  noShop: () =>
    new Refusal(
      1302,
      words('门店已失效', '店舖已失效', 'This shop is gone', 'この店舗は利用できません'),
    ),
  closed: () =>
    new Refusal(
      1201,
      words('门店休息中', '店舖休息中', 'The shop is closed', 'ただいま営業時間外です'),
    ),
  busy: () =>
    new Refusal(1212, words('门店繁忙', '店舖繁忙', 'The shop is busy', 'ただいま混雑しています')),
  kitchenBusy: () =>
    new Refusal(
      1242,
      words(
        '现制饮品繁忙',
        '即製飲品繁忙',
        'Fresh drinks are paused',
        'ドリンクの受付を停止しています',
      ),
    ),
  noSuchWay: () =>
    new Refusal(
      1135,
      words(
        '门店暂不支持这种取餐方式，请重新选择',
        '店舖暫不支援這種取餐方式，請重新選擇',
        "The shop doesn't offer this way of ordering now. Please choose another",
        'この受取方法は現在ご利用いただけません。選び直してください',
      ),
    ),
  outOfReach: () =>
    new Refusal(
      1109,
      words(
        '暂不支持配送至您选择的地址，敬请谅解',
        '暫不支援配送至您選擇的地址，敬請諒解',
        "We can't deliver to this address yet",
        'ご指定の住所には配達できません',
      ),
    ),
  notDelivered: (name: string) =>
    new Refusal(
      1135,
      words(
        `${name}不支持外卖，请重新选择`,
        `${name}不設外送，請重新選擇`,
        `${name} can't be delivered. Please choose again`,
        `${name}はデリバリーできません。選び直してください`,
      ),
    ),
  gone: () =>
    new Refusal(
      1307,
      words('商品已售罄', '商品已售罄', 'Some items are sold out', '売り切れの商品があります'),
    ),
  /** Lists the products that run short, with the pieces left of each. */
  short: (goods: { skuName: string; stock: number }[]) =>
    new Refusal(1151, words('库存不足', '存貨不足', 'Not enough left', '在庫が足りません'), goods),
  notBookable: (names: string[]) => {
    const list = names.join(', ');
    return new Refusal(1150, words(list, list, list, list));
  },
  noBooking: () =>
    new Refusal(
      1153,
      words(
        '门店暂不支持预约',
        '店舖暫不設預約',
        "The shop doesn't take bookings",
        'この店舗は予約できません',
      ),
    ),
  noSuchSlot: () =>
    new Refusal(
      1152,
      words(
        '该时段暂不支持预约',
        '該時段暫不設預約',
        "This time can't be booked",
        'この時間は予約できません',
      ),
    ),
  slotOver: () =>
    new Refusal(
      1154,
      words('预约时间已过', '預約時間已過', 'This time is over', '予約時間を過ぎました'),
    ),
  tooManyCups: (limit: number) =>
    new Refusal(
      1135,
      words(
        `每单最多${limit}杯现制饮品`,
        `每單最多${limit}杯即製飲品`,
        `One order can hold ${limit} freshly made drinks`,
        `1回のご注文は${limit}杯までです`,
      ),
    ),
  partyChanged: () =>
    new Refusal(
      1135,
      words(
        '拼单已有变化或已结束，请返回拼单查看',
        '拼單已有變更或已結束，請返回拼單查看',
        'The group order has changed since, or is over. Please go back and look at it again',
        'グループ注文が変更されたか終了しています。もう一度ご確認ください',
      ),
    ),
  tooMany: (name: string, limit: number) =>
    new Refusal(
      1135,
      words(
        `${name}每人限购${limit}件`,
        `${name}每人限購${limit}件`,
        `${name}: no more than ${limit} for each customer`,
        `${name}はお一人様${limit}点までです`,
      ),
    ),
  tooSmall: (least: string) =>
    new Refusal(
      1135,
      words(
        `外卖满${least}起送`,
        `外送滿${least}起送`,
        `We deliver from ${least} up`,
        `デリバリーは${least}から承ります`,
      ),
    ),
  offerOver: () =>
    new Refusal(
      1135,
      words(
        '优惠已变化，请返回购物袋确认',
        '優惠已變化，請返回購物袋確認',
        'An offer has changed. Please check your bag',
        '特典が変わりました。カートをご確認ください',
      ),
    ),
  feeDiffers: () =>
    new Refusal(
      1159,
      words('配送费有误', '外送費有誤', 'The delivery fee has changed', '配達料が変わりました'),
    ),
  totalDiffers: () =>
    new Refusal(
      1135,
      words(
        '价格已变化，请返回购物袋确认',
        '價格已變化，請返回購物袋確認',
        'The price has changed. Please check your bag',
        '価格が変わりました。カートをご確認ください',
      ),
    ),
};
