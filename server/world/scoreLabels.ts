import type { RiderLabel, ScoreItem } from '#/api/records/evaluation';
import { type Wording, words } from '../wording';

type Say = (wording: Wording) => string;

interface Scored {
  name: Wording;
  /** Labels for one and two stars, for three, and for four and five. */
  labels: [bad: Wording[], fair: Wording[], good: Wording[]];
}

const taste: Scored = {
  name: words('口味', '味道', 'Taste', '味'),
  labels: [
    [
      words('太甜', '太甜', 'Too sweet', '甘すぎる'),
      words('茶味太淡', '茶味太淡', 'Too weak', 'お茶が薄い'),
      words('不够冰', '不夠凍', 'Not cold enough', 'ぬるい'),
      words('做错了', '做錯了', 'Not what I ordered', '注文と違う'),
    ],
    [
      words('稍甜', '稍甜', 'A bit sweet', '少し甘い'),
      words('稍淡', '稍淡', 'A bit weak', '少し薄い'),
      words('料不多', '料不多', 'Few toppings', '具が少なめ'),
    ],
    [
      words('茶香浓郁', '茶香濃郁', 'Real tea taste', 'お茶が香る'),
      words('甜度刚好', '甜度剛好', 'Just sweet enough', '甘さがちょうどいい'),
      words('用料足', '用料足', 'Generous toppings', '具だくさん'),
      words('清爽解渴', '清爽解渴', 'Refreshing', 'さっぱり'),
    ],
  ],
};

const packaging: Scored = {
  name: words('包装', '包裝', 'Packaging', '容器'),
  labels: [
    [
      words('洒漏', '滲漏', 'Spilled', 'こぼれていた'),
      words('杯子破损', '杯子破損', 'Damaged cup', '容器の破損'),
      words('缺少吸管', '缺少飲管', 'No straw', 'ストローがない'),
    ],
    [
      words('封口不严', '封口不嚴', 'Loose lid', 'ふたがゆるい'),
      words('包装过多', '包裝過多', 'Too much packaging', '包装が多い'),
    ],
    [
      words('封得严实', '封得嚴實', 'Well sealed', 'しっかり密封'),
      words('干净整洁', '乾淨整潔', 'Clean', '清潔'),
      words('好看', '好看', 'Good-looking', 'おしゃれ'),
    ],
  ],
};

const service: Scored = {
  name: words('服务', '服務', 'Service', '接客'),
  labels: [
    [
      words('等太久', '等太耐', 'Long wait', '待ち時間が長い'),
      words('态度冷淡', '態度冷淡', 'Unfriendly', '対応が冷たい'),
      words('环境不整洁', '環境不整潔', 'Untidy shop', '店内が汚れている'),
    ],
    [
      words('等得有点久', '等得有點耐', 'A bit of a wait', '少し待った'),
      words('取餐处拥挤', '取餐處擠迫', 'Crowded counter', '受取口が混雑'),
    ],
    [
      words('出餐快', '出餐快', 'Quick', '提供が早い'),
      words('热情', '親切', 'Friendly', '親切'),
      words('细心', '細心', 'Attentive', '気配りがある'),
    ],
  ],
};

const groupOf = (stars: number) => (stars < 3 ? 0 : stars === 3 ? 1 : 2);

const labelsOf = ({ labels }: Scored, item: number, say: Say) =>
  [1, 2, 3, 4, 5].flatMap(
    (score) =>
      labels[groupOf(score)]?.map((label, index) => ({
        id: item * 100 + score * 10 + index,
        content: say(label),
        score,
      })) ?? [],
  );

/** Aspects that customers rate separately. With delivery, they haven't seen the shop's service. */
export const scoreItems = (isDelivered: boolean, say: Say): ScoreItem[] =>
  [taste, packaging, ...(isDelivered ? [] : [service])].map((item, index) => ({
    scoreItemId: index + 1,
    scoreItemName: say(item.name),
    commentScoreLabelList: labelsOf(item, index + 1, say),
  }));

/** One list for each level of satisfaction: bad, fair, good. */
const ofRider: Wording[][] = [
  [
    words('送达太晚', '送達太遲', 'Late', '遅れた'),
    words('饮品洒漏', '飲品滲漏', 'Spilled', 'こぼれていた'),
    words('态度不好', '態度欠佳', 'Unfriendly', '態度が悪い'),
    words('送错地方', '送錯地方', 'Wrong place', '届け先が違う'),
  ],
  [
    words('稍有延迟', '稍有延遲', 'A little late', '少し遅れた'),
    words('不太好联系', '較難聯絡', 'Hard to reach', '連絡が取りにくい'),
  ],
  [
    words('准时送达', '準時送達', 'On time', '時間どおり'),
    words('礼貌热情', '有禮貌', 'Polite', '礼儀正しい'),
    words('饮品完好', '飲品完好', 'Nothing spilled', 'きれいな状態'),
  ],
];

export const riderLabels = (say: Say): RiderLabel[] =>
  ofRider.flatMap((labels, level) =>
    labels.map((label, index) => ({ id: level * 10 + index + 1, content: say(label), level })),
  );
