import type { Words } from '../menu/words';

const materials = {
  steel: ['304不锈钢', '304不鏽鋼', 'Stainless steel', 'ステンレス'],
  stoneware: ['陶瓷', '陶瓷', 'Stoneware', '陶器'],
  porcelain: ['白瓷', '白瓷', 'Porcelain', '磁器'],
  celadon: ['青瓷', '青瓷', 'Celadon', '青磁'],
  glass: ['高硼硅玻璃', '高硼矽玻璃', 'Heatproof glass', '耐熱ガラス'],
  tritan: [
    '食品级塑料，不含双酚A',
    '食品級塑膠，不含雙酚A',
    'Plastic without BPA',
    'BPAフリー樹脂',
  ],
  bamboo: ['竹', '竹', 'Bamboo', '竹'],
  walnut: ['黑胡桃木', '黑胡桃木', 'Black walnut', 'ブラックウォールナット'],
  cork: ['软木', '軟木', 'Cork', 'コルク'],
  canvas: ['棉帆布', '棉帆布', 'Cotton canvas', '綿キャンバス'],
  linen: ['棉麻', '棉麻', 'Cotton and linen', '綿麻'],
  cotton: ['棉', '棉', 'Cotton', '綿'],
  knit: ['腈纶针织', '腈綸針織', 'Acrylic knit', 'アクリルニット'],
  fleece: ['聚酯纤维', '聚酯纖維', 'Polyester', 'ポリエステル'],
  foil: [
    '牛津布，铝箔内里',
    '牛津布，鋁箔內裡',
    'Polyester with foil inside',
    'ポリエステル、内側アルミ',
  ],
  rain: [
    '拒水布，玻璃纤维伞骨',
    '拒水布，玻璃纖維傘骨',
    'Rainproof cloth, fibreglass ribs',
    'はっ水生地、グラスファイバー骨',
  ],
  plush: [
    '短毛绒，聚酯纤维填充',
    '短毛絨，聚酯纖維填充',
    'Plush, filled with polyester',
    'ぬいぐるみ生地、ポリエステル綿',
  ],
  paper: ['再生纸', '再生紙', 'Recycled paper', '再生紙'],
  vinyl: ['防水贴纸', '防水貼紙', 'Waterproof vinyl', '防水シール'],
  wax: ['大豆蜡，棉芯', '大豆蠟，棉芯', 'Soy wax, cotton wick', '大豆ワックス、綿芯'],
} satisfies Record<string, Words>;

const places = {
  shenzhen: ['广东深圳', '廣東深圳', 'Shenzhen, Guangdong', '広東省深圳市'],
  jingdezhen: ['江西景德镇', '江西景德鎮', 'Jingdezhen, Jiangxi', '江西省景徳鎮市'],
  longquan: ['浙江龙泉', '浙江龍泉', 'Longquan, Zhejiang', '浙江省龍泉市'],
  hangzhou: ['浙江杭州', '浙江杭州', 'Hangzhou, Zhejiang', '浙江省杭州市'],
  anxi: ['福建安溪', '福建安溪', 'Anxi, Fujian', '福建省安渓県'],
  fuzhou: ['福建福州', '福建福州', 'Fuzhou, Fujian', '福建省福州市'],
  guilin: ['广西桂林', '廣西桂林', 'Guilin, Guangxi', '広西桂林市'],
  yunnan: ['云南大理', '雲南大理', 'Dali, Yunnan', '雲南省大理市'],
} satisfies Record<string, Words>;

const cares = {
  dishwasher: ['可用洗碗机清洗', '可用洗碗機清洗', 'Safe in the dishwasher', '食洗機で洗えます'],
  hand: [
    '请用手洗，不要进微波炉',
    '請用手洗，不要放入微波爐',
    'Wash by hand, no microwave',
    '手洗いしてください（電子レンジ不可）',
  ],
  wipe: [
    '用湿布擦净后晾干',
    '用濕布擦淨後晾乾',
    'Wipe clean and let dry',
    'ふいて乾かしてください',
  ],
  gentle: [
    '30度以下轻柔洗涤',
    '30度以下輕柔洗滌',
    'Gentle wash, up to 30 °C',
    '30度以下でやさしく洗えます',
  ],
  wick: [
    '点燃前把烛芯剪到5毫米',
    '點燃前把燭芯剪到5毫米',
    'Cut the wick to 5 mm before lighting',
    '芯を5mmに切ってから火をつけます',
  ],
  cool: [
    '密封，放在阴凉干燥处',
    '密封，放在陰涼乾燥處',
    'Sealed, in a cool, dry place',
    '密封して涼しく乾いた場所へ',
  ],
  fridge: ['冷藏，0到8度', '冷藏，0至8度', 'In the fridge, 0 to 8 °C', '冷蔵（0〜8度）'],
} satisfies Record<string, Words>;

/** Contents of the details table on an item's page. */
export interface Facts {
  made?: keyof typeof materials;
  /** Only for food and tea. */
  ingredients?: Words;
  /** In centimetres. */
  size?: string;
  /** Capacity in millilitres. */
  holds?: number;
  grams?: number;
  /** Shelf life in days, unopened. */
  keeps?: number;
  from: keyof typeof places;
  care?: keyof typeof cares;
}

const months = (days: number): Words => {
  const count = Math.round(days / 30);
  return [`${count}个月`, `${count}個月`, `${count} month${count > 1 ? 's' : ''}`, `${count}か月`];
};
const inDays = (days: number): Words => [`${days}天`, `${days}天`, `${days} days`, `${days}日`];
const same = (text: string): Words => [text, text, text, text];

/** Rows of the details table, without those that have no value. */
export function tableOf(facts: Facts): [name: Words, value: Words][] {
  const { made, ingredients, size, holds, grams, keeps, from, care } = facts;
  const isFood = !!keeps;
  const rows: [name: Words, value: Words | undefined][] = [
    [['材质', '材質', 'Material', '素材'], made && materials[made]],
    [['配料', '成分', 'Ingredients', '原材料'], ingredients],
    [['尺寸', '尺寸', 'Size', 'サイズ'], size ? same(`${size} cm`) : undefined],
    [['容量', '容量', 'Holds', '容量'], holds ? same(`${holds} ml`) : undefined],
    [
      isFood ? ['净含量', '淨重', 'Net weight', '内容量'] : ['重量', '重量', 'Weight', '重さ'],
      grams ? same(`${grams} g`) : undefined,
    ],
    [['产地', '產地', 'Made in', '産地'], places[from]],
    [
      ['保质期', '保質期', 'Keeps for', '賞味期間'],
      keeps ? (keeps < 60 ? inDays(keeps) : months(keeps)) : undefined,
    ],
    [
      isFood ? ['保存', '保存', 'Storage', '保存方法'] : ['保养', '保養', 'Care', 'お手入れ'],
      care && cares[care],
    ],
  ];
  return rows.flatMap(([name, value]) => (value ? [[name, value]] : []));
}
