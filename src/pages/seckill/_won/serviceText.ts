import type { UserInfo } from '#/api/records/member';

/** Information about the customer and the order for customer service. */
export function serviceText({ id, name, avatar_url, star_level }: UserInfo, orderNo: string) {
  const data = JSON.stringify([{ index: 0, key: 'no', label: '订单号', value: orderNo }]);
  const config = JSON.stringify({ uid: id, level: star_level, data });
  return [
    `nickName=${name}`,
    `avatarUrl=${avatar_url}`,
    `foreignid=${id}`,
    'referrerTitle=订单详情',
    `ysf.config=${config}`,
  ].join('|');
}
