import type {
  getCupStickerConfig,
  getCupStickerList,
  getOrderRemarks,
  orderMsgSecCheck,
  submitOrderRemarks,
} from '#/api/checkout';
import { Refusal, type Routes } from '../routes';
import { words } from '../wording';
import { picturesAt } from '../world/orders/records';
import { stickerTemplates } from '../world/stickers';

const remarks = '/api/service-member/user/order-remarks';

/** Offensive words, which shops neither accept nor print. */
const rude = /笨蛋|傻瓜|白痴|垃圾|廢物|废物|idiot|stupid|馬鹿|バカ/i;

const refused = words(
  '内容不合适',
  '內容不合適',
  'This text is not acceptable',
  'この内容は使用できません',
);
const empty = words('请填写备注', '請填寫備註', 'Write a note first', '備考を入力してください');

/** Texts that customers write to the shop or have printed on their cups. */
export default function orderTextRoutes(routes: Routes) {
  routes.post<typeof orderMsgSecCheck>('/api/service-order/vip/general/msg-sec-check', (call) => {
    if (rude.test(String(call.body.msg ?? ''))) throw new Refusal(87014, refused);
    return null;
  });

  routes.get<typeof getOrderRemarks>(`${remarks}/list`, ({ world, customer, query }) =>
    world.remarks.of(customer).slice(0, Number(query.size) || 5),
  );

  routes.post<typeof submitOrderRemarks>(remarks, ({ world, customer, body }) => {
    const text = String(body.remarks ?? '').trim();
    if (!text) throw new Refusal(400, empty);
    world.remarks.add(customer, text);
    return null;
  });

  routes.get<typeof getCupStickerConfig>('/api/service-order/vip/order/cupOption', (call) => {
    const picture = picturesAt(call);
    return {
      isOpen: !!call.world.shops.find(call.query.shopId, call),
      bgImage: picture('index/cup_stickers_bg'),
      buttonOn: picture('sticker/entry-new'),
      buttonOff: picture('sticker/entry-written'),
    };
  });

  routes.get<typeof getCupStickerList>('/api/service-order/vip/order/cupTemplateList', (call) =>
    stickerTemplates(picturesAt(call), call.say),
  );
}
