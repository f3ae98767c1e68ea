import type { Words } from '../menu/words';
import type { Facts } from './facts';

/** The name of a drawing in `server/cdn/img/goods`. */
export type Picture = string;

/** Something to choose, such as a colour. `more` is what a value adds to the price, in yuan. */
export interface Choice {
  name: Words;
  values: { name: Words; picture?: Picture; more?: number }[];
}

interface More {
  /** At most two choices. */
  choices?: Choice[];
  /** Pieces that one customer may buy in all. */
  limit?: number;
  /** Whether the offer in `goods.ts` applies. */
  isOffered?: boolean;
  /** Price before a reduction, in yuan. */
  was?: number;
  /** Pieces in stock of each variant, where they are few. */
  left?: number;
  section?: number;
}

/** `price` is in yuan; `sold` counts the pieces sold before today. */
export type Row = [
  id: number,
  picture: Picture,
  price: number,
  sold: number,
  name: Words,
  subName: Words,
  about: Words,
  facts: Facts,
  more?: More,
];

const colour = (...values: Choice['values']): Choice => ({
  name: ['颜色', '顏色', 'Colour', '色'],
  values,
});
const size = (...values: Choice['values']): Choice => ({
  name: ['规格', '規格', 'Size', 'サイズ'],
  values,
});
const flavour = (...values: Choice['values']): Choice => ({
  name: ['口味', '口味', 'Flavour', 'フレーバー'],
  values,
});

// biome-ignore format: a line a good
export const categories: {
  id: number;
  name: Words;
  /** For narrow tabs: at most eight letters. */
  short: Words;
  picture: Picture;
  sections?: { id: number; name: Words }[];
  goods: Row[];
}[] = [
  {
    id: 31,
    name: ['杯壶', '杯壺', 'Cups & flasks', 'カップ・ボトル'],
    short: ['杯壶', '杯壺', 'Cups', 'カップ'],
    picture: 'tumbler-leaf',
    sections: [
      { id: 311, name: ['随行杯', '隨行杯', 'To go', 'タンブラー'] },
      { id: 312, name: ['马克杯', '馬克杯', 'Mugs', 'マグカップ'] },
      { id: 313, name: ['保温杯', '保溫杯', 'Flasks', '保温ボトル'] },
    ],
    goods: [
      [3001, 'tumbler-white', 129, 2846, ['随行杯', '隨行杯', 'Travel tumbler', 'タンブラー'], ['双层不锈钢，热饮6小时', '雙層不鏽鋼，熱飲6小時', 'Double-walled steel, hot for 6 hours', '二重構造ステンレス、6時間保温'], ['杯口按我们的雪顶奶盖设计，仰头40度正好喝到茶和奶盖。', '杯口按我們的雪頂奶蓋設計，仰頭40度剛好喝到茶和奶蓋。', 'Its rim was made for our cheese foam: tilt it by 40 degrees and you get tea and foam in one sip.', '飲み口はチーズフォームのために設計。40度傾けると、お茶とフォームが一緒に楽しめます。'], { made: 'steel', size: '8.5 × 8.5 × 20', holds: 450, grams: 310, from: 'shenzhen', care: 'hand' }, { section: 311, choices: [colour({ picture: 'tumbler-white', name: ['云白', '雲白', 'Cloud white', 'クラウドホワイト'] }, { picture: 'tumbler-ink', name: ['墨黑', '墨黑', 'Ink black', 'インクブラック'] }, { picture: 'tumbler-leaf', name: ['茶绿', '茶綠', 'Tea green', 'ティーグリーン'] })] }],
      [3002, 'thermos-gold', 168, 1203, ['保温壶', '保溫壺', 'Vacuum flask', '保温ボトル'], ['500毫升，整天都热', '500毫升，整天都熱', '500 ml, warm all day', '500ml、一日中あたたかい'], ['早上泡的茶，下班时还冒着热气。壶盖可以当杯子。', '早上泡的茶，下班時還冒著熱氣。壺蓋可以當杯子。', 'The tea you make in the morning is still steaming when you head home. The lid doubles as a cup.', '朝いれたお茶が、帰るころにもあつあつ。ふたはカップになります。'], { made: 'steel', size: '7 × 7 × 25', holds: 500, grams: 340, from: 'shenzhen', care: 'hand' }, { section: 313 }],
      [3003, 'mug-leaf', 59, 986, ['茶叶马克杯', '茶葉馬克杯', 'Tea leaf mug', 'マグカップ'], ['陶瓷，380毫升', '陶瓷，380毫升', 'Stoneware, 380 ml', '陶器、380ml'], ['手感温润的陶瓷杯，可以进微波炉，也可以进洗碗机。', '手感溫潤的陶瓷杯，微波爐和洗碗機都適用。', 'A mug that feels good in the hand, safe in the microwave and the dishwasher.', '手になじむ陶器のマグ。電子レンジも食洗機も使えます。'], { made: 'stoneware', size: '12 × 9 × 10', holds: 380, grams: 350, from: 'jingdezhen', care: 'dishwasher' }, { section: 312 }],
      [3004, 'straw-cup-peach', 89, 1754, ['果味吸管杯', '果味飲管杯', 'Fruity straw cup', 'フルーツストローカップ'], ['配可洗吸管', '附可洗吸管', 'With a washable straw', '洗えるストロー付き'], ['在家也能喝到冰果茶：粗吸管能吸起波波，内盖防漏。', '在家也能喝到冰果茶：粗吸管能吸起波波，內蓋防漏。', 'Iced fruit tea at home: the wide straw takes pearls, and the inner lid keeps them in.', 'おうちでアイスフルーツティーを。太いストローでタピオカもどうぞ。'], { made: 'tritan', size: '10 × 10 × 18', holds: 600, grams: 210, from: 'shenzhen', care: 'dishwasher' }, { section: 311, choices: [colour({ picture: 'straw-cup-peach', name: ['蜜桃', '蜜桃', 'Peach', 'ピーチ'] }, { picture: 'straw-cup-grape', name: ['葡萄', '葡萄', 'Grape', 'グレープ'] })] }],
      [3005, 'mug-white', 69, 642, ['白瓷马克杯', '白瓷馬克杯', 'White porcelain mug', '白磁マグ'], ['两种容量', '兩種容量', 'In two sizes', '2サイズ'], ['薄胎白瓷，看得清茶汤的颜色。大号正好装下一杯奶茶。', '薄胎白瓷，看得清茶湯的顏色。大號剛好裝下一杯奶茶。', 'Thin porcelain that shows the colour of the tea. The large one holds a whole milk tea.', '薄手の白磁でお茶の色が映えます。大はミルクティー1杯分です。'], { made: 'porcelain', from: 'jingdezhen', care: 'dishwasher' }, { section: 312, choices: [size({ name: ['300毫升', '300毫升', '300 ml', '300ml'] }, { name: ['450毫升', '450毫升', '450 ml', '450ml'], more: 10 })] }],
      [3006, 'thermos-night', 188, 431, ['夜桂保温杯', '夜桂保溫杯', 'Osmanthus night flask', '夜の金木犀ボトル'], ['限量配色', '限量配色', 'A limited colour', '限定カラー'], ['深蓝杯身点着金色桂花，附一小罐桂花乌龙。', '深藍杯身點著金色桂花，附一小罐桂花烏龍。', 'Golden osmanthus on midnight blue, with a small tin of osmanthus oolong.', '藍に金木犀の花。桂花烏龍の小缶付きです。'], { made: 'steel', size: '7 × 7 × 24', holds: 480, grams: 330, from: 'shenzhen', care: 'hand' }, { section: 313, was: 218, limit: 5 }],
      [3007, 'mug-pair', 119, 377, ['对杯礼盒', '對杯禮盒', 'Mugs for two', 'ペアマグ'], ['一杯给你，一杯给TA', '一杯給你，一杯給TA', 'One for you, one for them', 'おふたりでどうぞ'], ['桃粉和茶绿各一只，装在可以留言的礼盒里。', '桃粉和茶綠各一隻，裝在可以留言的禮盒裡。', 'One in peach, one in tea green, in a box with room for a message.', 'ピーチとティーグリーンの2個セット。メッセージを書ける箱入りです。'], { made: 'stoneware', size: '27 × 14 × 12', holds: 350, grams: 820, from: 'jingdezhen', care: 'dishwasher' }, { section: 312 }],
      [3008, 'glass-bottle', 79, 1120, ['冷泡玻璃瓶', '冷泡玻璃瓶', 'Cold brew bottle', '水出しボトル'], ['自带滤网', '自帶濾網', 'With its own filter', 'フィルター付き'], ['放进茶叶和凉水，冰箱里过一夜，早上带着走。', '放進茶葉和涼水，雪櫃裡過一夜，早上帶著走。', 'Put in tea and cold water, leave it in the fridge overnight, and take it along in the morning.', '茶葉と水を入れて冷蔵庫へ。朝にはできあがりです。'], { made: 'glass', size: '7.5 × 7.5 × 28', holds: 750, grams: 420, from: 'shenzhen', care: 'dishwasher' }, { section: 311, was: 99 }],
    ],
  },
  {
    id: 32,
    name: ['茶叶', '茶葉', 'Tea', 'お茶'],
    short: ['茶叶', '茶葉', 'Tea', 'お茶'],
    picture: 'tea-tin-jasmine',
    sections: [
      { id: 321, name: ['罐装茶', '罐裝茶', 'Loose leaf', '茶缶'] },
      { id: 322, name: ['茶包', '茶包', 'Tea bags', 'ティーバッグ'] },
    ],
    goods: [
      [3011, 'tea-tin-oolong', 88, 3120, ['高山乌龙茶罐', '高山烏龍茶罐', 'Oolong tea tin', '烏龍茶缶'], ['80克，海拔1600米', '80克，海拔1600米', '80 g, grown at 1,600 m', '80g、標高1600m'], ['店里每天用的那款乌龙。花香清，回甘长，能泡七道。', '店裡每天用的那款烏龍。花香清，回甘長，能泡七道。', 'The oolong that our shops brew every day: floral, with a long sweet finish, good for seven infusions.', '店舗で毎日いれている烏龍茶。花の香りと長い余韻、七煎まで楽しめます。'], { ingredients: ['乌龙茶', '烏龍茶', 'Oolong tea', '烏龍茶'], grams: 80, keeps: 540, from: 'anxi', care: 'cool' }, { section: 321, isOffered: true }],
      [3012, 'tea-tin-jasmine', 78, 2875, ['茉莉花茶罐', '茉莉花茶罐', 'Jasmine tea tin', 'ジャスミン茶缶'], ['80克，七次窨花', '80克，七次窨花', '80 g, scented seven times', '80g、七度の花入れ'], ['夜里开的茉莉，和绿茶相伴七夜。芝士葡萄就是用它做底。', '夜裡開的茉莉，和綠茶相伴七夜。芝士葡萄就是用它做底。', 'Jasmine opens at night; this green tea spent seven nights with it. It carries our grape cheese tea.', '夜に咲くジャスミンと七晩すごした緑茶。ぶどうチーズティーのベースです。'], { ingredients: ['绿茶、茉莉花', '綠茶、茉莉花', 'Green tea, jasmine', '緑茶、ジャスミン'], grams: 80, keeps: 540, from: 'fuzhou', care: 'cool' }, { section: 321, isOffered: true }],
      [3013, 'tea-bags-peach', 39, 4210, ['白桃茶包', '白桃茶包', 'Peach tea bags', '白桃ティーバッグ'], ['10包，真桃丁', '10包，真桃丁', '10 bags with real peach', '10包、本物の桃入り'], ['白桃乌龙配冻干桃丁，热泡三分钟，冷泡一小时。', '白桃烏龍配凍乾桃丁，熱泡三分鐘，冷泡一小時。', 'Peach oolong with freeze-dried peach. Three minutes in hot water, an hour in cold.', '白桃烏龍にフリーズドライの桃。お湯で3分、水出しで1時間。'], { ingredients: ['乌龙茶、冻干白桃', '烏龍茶、凍乾白桃', 'Oolong tea, freeze-dried peach', '烏龍茶、フリーズドライ白桃'], grams: 30, keeps: 360, from: 'anxi', care: 'cool' }, { section: 322 }],
      [3014, 'tea-tin-rose', 82, 908, ['玫瑰红茶罐', '玫瑰紅茶罐', 'Rose black tea tin', 'ローズ紅茶缶'], ['80克，整朵玫瑰', '80克，整朵玫瑰', '80 g with whole roses', '80g、丸ごとのバラ'], ['红茶的蜜香，加上整朵玫瑰。加奶也好喝。', '紅茶的蜜香，加上整朵玫瑰。加奶也好喝。', 'Honeyed black tea with whole rose buds. Lovely with milk.', '蜜のような紅茶に丸ごとのバラ。ミルクにもよく合います。'], { ingredients: ['红茶、玫瑰花', '紅茶、玫瑰花', 'Black tea, rose buds', '紅茶、バラのつぼみ'], grams: 80, keeps: 540, from: 'yunnan', care: 'cool' }, { section: 321, isOffered: true }],
      [3015, 'tea-bags-green', 36, 1533, ['龙井茶包', '龍井茶包', 'Green tea bags', '緑茶ティーバッグ'], ['10包，明前采摘', '10包，明前採摘', '10 bags, picked in early spring', '10包、早春摘み'], ['清明前采的嫩芽，豆香清甜。水别太烫，80度刚好。', '清明前採的嫩芽，豆香清甜。水別太燙，80度剛好。', 'Young buds with a sweet, nutty scent. Let the water cool to 80 degrees first.', '早春の若芽、やさしい甘み。80度のお湯でどうぞ。'], { ingredients: ['绿茶', '綠茶', 'Green tea', '緑茶'], grams: 25, keeps: 360, from: 'hangzhou', care: 'cool' }, { section: 322 }],
      [3016, 'tea-bags-citrus', 39, 1290, ['柑橘乌龙茶包', '柑橘烏龍茶包', 'Citrus oolong bags', 'シトラス烏龍バッグ'], ['10包，带皮橙片', '10包，帶皮橙片', '10 bags with orange peel', '10包、オレンジピール入り'], ['烘焙乌龙遇上晒干的橙皮，加一勺蜂蜜更好。', '烘焙烏龍遇上曬乾的橙皮，加一匙蜂蜜更好。', 'Roasted oolong and sun-dried orange peel. Try it with a spoon of honey.', '焙煎烏龍と天日干しのオレンジピール。はちみつを添えて。'], { ingredients: ['乌龙茶、橙皮', '烏龍茶、橙皮', 'Oolong tea, orange peel', '烏龍茶、オレンジピール'], grams: 30, keeps: 360, from: 'anxi', care: 'cool' }, { section: 322 }],
      [3017, 'tea-bags-mix', 45, 2064, ['缤纷茶包', '繽紛茶包', 'Tea bag selection', 'ティーバッグアソート'], ['自选口味和包数', '自選口味和包數', 'Your flavour, your size', '味も量も選べます'], ['店里最受欢迎的三种茶，做成一杯一包。办公室抽屉里放一盒。', '店裡最受歡迎的三種茶，做成一杯一包。辦公室抽屜裡放一盒。', "Our shops' three favourites, one bag per cup. Keep a box in your desk.", '人気の3種を1杯ずつのバッグに。デスクの引き出しにもどうぞ。'], { ingredients: ['茶叶，白桃味和柑橘味含果干', '茶葉，白桃味和柑橘味含果乾', 'Tea; dried fruit in peach and citrus', '茶葉（白桃・シトラスは乾燥果実入り）'], keeps: 360, from: 'anxi', care: 'cool' }, { section: 322, choices: [flavour({ picture: 'tea-bags-peach', name: ['白桃乌龙', '白桃烏龍', 'Peach oolong', '白桃烏龍'] }, { picture: 'tea-bags-green', name: ['龙井', '龍井', 'Green tea', '緑茶'] }, { picture: 'tea-bags-citrus', name: ['柑橘乌龙', '柑橘烏龍', 'Citrus oolong', 'シトラス烏龍'] }), size({ name: ['12包', '12包', '12 bags', '12包'] }, { name: ['24包', '24包', '24 bags', '24包'], more: 30 })] }],
    ],
  },
  {
    id: 34,
    name: ['茶具', '茶具', 'Teaware', '茶器'],
    short: ['茶具', '茶具', 'Teaware', '茶器'],
    picture: 'tea-set',
    goods: [
      [3041, 'tea-set', 268, 356, ['一壶四杯茶具', '一壺四杯茶具', 'Teapot with four cups', '急須と湯のみ4個'], ['细腻白瓷', '細膩白瓷', 'Fine porcelain', 'きめ細かな白磁'], ['周末下午的正确打开方式：一壶茶，四只杯子，三个朋友。', '週末下午的正確打開方式：一壺茶，四隻杯子，三個朋友。', 'How a Sunday afternoon is meant to be: one pot, four cups, three friends.', '日曜の午後は、急須ひとつに湯のみ4つ、友だち3人で。'], { made: 'porcelain', size: '24 × 15 × 16', holds: 700, grams: 980, from: 'jingdezhen', care: 'dishwasher' }, { was: 298 }],
      [3042, 'tea-strainer', 39, 812, ['随杯滤茶器', '隨杯濾茶器', 'Tea strainer', '茶こし'], ['不锈钢，带底托', '不鏽鋼，帶底托', 'Steel, with a saucer', 'ステンレス、受け皿付き'], ['网孔细到龙井的嫩芽也漏不出去，放在哪个杯子上都合适。', '網孔細到龍井的嫩芽也漏不出去，放在哪個杯子上都合適。', 'Fine enough for the smallest leaves, and at home on every cup.', '細かな網目で茶葉を逃しません。どのカップにも合います。'], { made: 'steel', size: '7.5 × 7.5 × 7', grams: 90, from: 'shenzhen', care: 'dishwasher' }],
      [3043, 'tea-tray', 128, 204, ['竹制茶盘', '竹製茶盤', 'Bamboo tea tray', '竹の茶盤'], ['可拆洗，接水600毫升', '可拆洗，接水600毫升', 'Comes apart, holds 600 ml', '分解して洗えます、600ml'], ['洗杯烫壶的水流进下层，桌面一直干爽。', '洗杯燙壺的水流進下層，桌面一直乾爽。', 'The water you rinse with runs into the tray below, and the table stays dry.', 'こぼれたお湯は下の段へ。テーブルはいつもさらさらです。'], { made: 'bamboo', size: '43 × 28 × 6', grams: 1450, from: 'hangzhou', care: 'wipe' }],
      [3044, 'lidded-bowl', 98, 288, ['青瓷盖碗', '青瓷蓋碗', 'Celadon lidded bowl', '青磁の蓋碗'], ['150毫升，不烫手', '150毫升，不燙手', '150 ml, cool to hold', '150ml、熱くなりにくい'], ['碗沿外翻，倒茶时手指碰不到热气。', '碗沿外翻，倒茶時手指碰不到熱氣。', 'Its rim turns outwards, so that your fingers stay clear of the steam.', '外に反った縁で、注ぐときも熱くありません。'], { made: 'celadon', size: '10 × 10 × 9', holds: 150, grams: 220, from: 'longquan', care: 'dishwasher' }, { choices: [colour({ picture: 'lidded-bowl', name: ['天青', '天青', 'Sky blue', '天青'] }, { picture: 'lidded-bowl-plum', name: ['梅子青', '梅子青', 'Plum green', '梅子青'] })] }],
      [3045, 'tea-scoop', 49, 167, ['茶则茶针套装', '茶則茶針套裝', 'Scoop and pick', '茶さじセット'], ['黑胡桃木', '黑胡桃木', 'Black walnut', 'ブラックウォールナット'], ['一勺5克，不用再称。', '一匙5克，不用再秤。', 'A scoop holds 5 g: no more weighing.', 'ひとすくいで5g。はかりはいりません。'], { made: 'walnut', size: '17 × 4 × 2', grams: 45, from: 'hangzhou', care: 'wipe' }],
      [3046, 'cup-quartet', 88, 245, ['四季品茗杯', '四季品茗杯', 'Four seasons cups', '四季の湯のみ'], ['一套四只', '一套四隻', 'Set of four', '4個セット'], ['春樱、夏荷、秋桂、冬梅，一季一只。', '春櫻、夏荷、秋桂、冬梅，一季一隻。', 'Cherry, lotus, osmanthus, plum: a cup for each season.', '桜、蓮、金木犀、梅。季節ごとに1個ずつ。'], { made: 'porcelain', size: '6.5 × 6.5 × 4.5', holds: 60, grams: 240, from: 'jingdezhen', care: 'hand' }],
    ],
  },
  {
    id: 36,
    name: ['茶点零食', '茶點零食', 'Sweets & snacks', 'お菓子'],
    short: ['茶点', '茶點', 'Sweets', 'お菓子'],
    picture: 'cookie-tin',
    goods: [
      [3061, 'cookie-tin', 68, 2390, ['茶香曲奇罐', '茶香曲奇罐', 'Tea cookie tin', '紅茶クッキー缶'], ['四种口味，36块', '四種口味，36塊', 'Four kinds, 36 cookies', '4種36枚'], ['乌龙、抹茶、伯爵、可可。开罐之后，请看好同事。', '烏龍、抹茶、伯爵、可可。開罐之後，請看好同事。', 'Oolong, matcha, earl grey and cocoa. Keep an eye on your colleagues.', '烏龍、抹茶、アールグレイ、ココア。開けたらすぐなくなります。'], { ingredients: ['小麦粉、黄油、糖、鸡蛋、茶粉、可可粉', '小麥粉、牛油、糖、雞蛋、茶粉、可可粉', 'Wheat flour, butter, sugar, egg, tea, cocoa', '小麦粉、バター、砂糖、卵、茶、ココア'], grams: 360, keeps: 180, from: 'shenzhen', care: 'cool' }, { isOffered: true }],
      [3062, 'nougat-bag', 42, 1476, ['乌龙牛轧糖', '烏龍鳥結糖', 'Oolong nougat', '烏龍ヌガー'], ['独立包装，20颗', '獨立包裝，20顆', '20 pieces, wrapped', '個包装20粒'], ['磨碎的乌龙茶叶和整颗杏仁，不粘牙。', '磨碎的烏龍茶葉和整顆杏仁，不黏牙。', "Ground oolong and whole almonds, and it doesn't stick.", '挽いた烏龍茶と丸ごとアーモンド。歯につきません。'], { ingredients: ['麦芽糖、奶粉、杏仁、黄油、乌龙茶粉', '麥芽糖、奶粉、杏仁、牛油、烏龍茶粉', 'Malt sugar, milk powder, almonds, butter, oolong', '麦芽糖、粉乳、アーモンド、バター、烏龍茶'], grams: 240, keeps: 180, from: 'shenzhen', care: 'cool' }, { isOffered: true }],
      [3063, 'chocolate-box', 56, 1012, ['抹茶生巧', '抹茶生巧', 'Matcha chocolates', '抹茶生チョコ'], ['12块，冷链配送', '12塊，冷鏈配送', '12 pieces, sent cold', '12粒、クール便'], ['抹茶粉厚厚一层，入口就化。', '抹茶粉厚厚一層，入口就化。', 'A thick coat of matcha over chocolate that melts at once.', '抹茶をたっぷりまとった、くちどけのよい生チョコです。'], { ingredients: ['巧克力、稀奶油、抹茶粉或可可粉', '朱古力、忌廉、抹茶粉或可可粉', 'Chocolate, cream, matcha or cocoa', 'チョコレート、生クリーム、抹茶またはココア'], grams: 120, keeps: 30, from: 'shenzhen', care: 'fridge' }, { choices: [flavour({ picture: 'chocolate-box', name: ['抹茶', '抹茶', 'Matcha', '抹茶'] }, { picture: 'chocolate-box-cocoa', name: ['可可', '可可', 'Cocoa', 'ココア'] })] }],
      [3064, 'nut-jar', 49, 734, ['茶熏坚果', '茶燻堅果', 'Tea-smoked nuts', '燻製ナッツ'], ['200克，少盐', '200克，少鹽', '200 g, lightly salted', '200g、減塩'], ['用红茶慢熏的腰果、杏仁和核桃。', '用紅茶慢燻的腰果、杏仁和核桃。', 'Cashews, almonds and walnuts, smoked slowly over black tea.', '紅茶でじっくり燻したカシューナッツ、アーモンド、くるみ。'], { ingredients: ['腰果、杏仁、核桃、盐、红茶', '腰果、杏仁、核桃、鹽、紅茶', 'Cashews, almonds, walnuts, salt, black tea', 'カシューナッツ、アーモンド、くるみ、食塩、紅茶'], grams: 200, keeps: 240, from: 'yunnan', care: 'cool' }],
      [3065, 'honey-jar', 52, 1188, ['蜂蜜柚子酱', '蜂蜜柚子醬', 'Honey citron jam', 'はちみつゆず茶'], ['500克，一勺一杯', '500克，一匙一杯', '500 g, one spoonful a cup', '500g、ひとさじ1杯'], ['热水冲开就是一杯柚子茶，抹面包也行。', '熱水沖開就是一杯柚子茶，抹麵包也行。', 'Stir a spoon into hot water, or put it on your toast.', 'お湯に溶かして柚子茶に。パンにもどうぞ。'], { ingredients: ['柚子、蜂蜜、糖', '柚子、蜂蜜、糖', 'Citron, honey, sugar', 'ゆず、はちみつ、砂糖'], grams: 500, keeps: 360, from: 'guilin', care: 'cool' }],
      [3066, 'cake-box', 78, 0, ['桂花糕礼盒', '桂花糕禮盒', 'Osmanthus cakes', '金木犀のお菓子'], ['8枚，现做现发', '8枚，現做現發', '8 pieces, made to order', '8個、できたてを発送'], ['蒸好当天发出，请在7天内享用。', '蒸好當天發出，請在7天內享用。', 'Steamed and sent on the same day. Enjoy them within a week.', '蒸したその日に発送。7日以内にお召し上がりください。'], { ingredients: ['糯米粉、粘米粉、糖、桂花', '糯米粉、粘米粉、糖、桂花', 'Rice flour, sugar, osmanthus', 'もち米粉、米粉、砂糖、金木犀'], grams: 320, keeps: 7, from: 'guilin', care: 'fridge' }, { left: 0 }],
    ],
  },
  {
    id: 33,
    name: ['礼盒玩偶', '禮盒公仔', 'Gifts & plush', 'ギフト・ぬいぐるみ'],
    short: ['礼物', '禮物', 'Gifts', 'ギフト'],
    picture: 'gift-box-red',
    sections: [
      { id: 331, name: ['礼盒', '禮盒', 'Gift boxes', 'ギフト'] },
      { id: 332, name: ['玩偶', '公仔', 'Plush', 'ぬいぐるみ'] },
    ],
    goods: [
      [3022, 'plush-boba', 69, 3655, ['波波玩偶', '波波公仔', 'Plush boba', 'ぬいぐるみ'], ['每人限购2只', '每人限購2隻', 'Two per person', 'お一人様2個まで'], ['店门口的那只波波，终于可以带回家。高25厘米，捏起来很解压。', '店門口的那隻波波，終於可以帶回家。高25厘米，捏起來很解壓。', 'The boba from our shop windows can finally come home with you. 25 cm tall, and very good to squeeze.', 'お店のあの子がついにおうちへ。高さ25cm、もちもちです。'], { made: 'plush', size: '22 × 18 × 25', grams: 260, from: 'shenzhen', care: 'gentle' }, { section: 332, limit: 2 }],
      [3023, 'gift-box', 198, 1340, ['茶礼盒', '茶禮盒', 'Tea gift box', 'お茶のギフト'], ['两罐茶、两只杯', '兩罐茶、兩隻杯', 'Two teas, two cups', '茶缶2個とカップ2個'], ['高山乌龙、茉莉花茶和两只白瓷杯，附手写贺卡。', '高山烏龍、茉莉花茶和兩隻白瓷杯，附手寫賀卡。', 'Oolong, jasmine and two porcelain cups, with a card written by hand.', '高山烏龍、ジャスミン茶と白磁カップ2個。手書きカード付き。'], { size: '32 × 24 × 11', grams: 1100, keeps: 540, from: 'shenzhen', care: 'cool' }, { section: 331 }],
      [3024, 'gift-box-red', 238, 512, ['新年茶礼', '新年茶禮', 'New Year tea box', '新年のお茶ギフト'], ['限时发售', '限時發售', 'For a limited time', '期間限定'], ['三款新年限定茶、一对红杯和六枚红包，过年串门不空手。', '三款新年限定茶、一對紅杯和六枚利是封，過年拜年不空手。', 'Three New Year teas, two red cups and six red envelopes: never visit with empty hands.', '新年限定のお茶3種、赤いカップ2個、お年玉袋6枚。'], { size: '34 × 26 × 12', grams: 1250, keeps: 540, from: 'shenzhen', care: 'cool' }, { section: 331, was: 288, limit: 3 }],
      [3025, 'plush-peach', 69, 1822, ['蜜桃玩偶', '蜜桃公仔', 'Plush peach', 'ももぬいぐるみ'], ['脸红的那只', '臉紅的那隻', 'The one that blushes', 'ほっぺが赤い子'], ['波波最好的朋友。两只放在一起，会自动贴贴。', '波波最好的朋友。兩隻放在一起，會自動貼貼。', "Boba's best friend. Put them side by side and they lean on each other.", 'ボバの親友。並べると寄りそいます。'], { made: 'plush', size: '22 × 18 × 24', grams: 250, from: 'shenzhen', care: 'gentle' }, { section: 332 }],
      [3026, 'keyring-boba', 29, 2204, ['波波挂件', '波波掛件', 'Boba keyring', 'ボバキーホルダー'], ['会出声', '會出聲', 'It squeaks', '音が鳴ります'], ['捏一下，它会说“啵”。', '捏一下，它會說「啵」。', 'Squeeze it, and it says “pop”.', 'つまむと「ポン」と鳴ります。'], { made: 'plush', size: '6 × 5 × 7', grams: 25, from: 'shenzhen', care: 'gentle' }, { section: 332 }],
    ],
  },
  {
    id: 35,
    name: ['包袋雨具', '包袋雨具', 'Bags & umbrellas', 'バッグ・傘'],
    short: ['包袋', '包袋', 'Bags', 'バッグ'],
    picture: 'tote-bag',
    goods: [
      [3021, 'tote-bag', 49, 1967, ['帆布袋', '帆布袋', 'Tote bag', 'トートバッグ'], ['装得下一台电脑', '裝得下一部電腦', 'Holds a laptop', 'ノートPCも入ります'], ['12安帆布，内有杯袋，奶茶不会倒。', '12安帆布，內有杯袋，奶茶不會倒。', 'Heavy canvas with a pocket that keeps your cup upright.', '厚手のキャンバス地。カップを立てて運べるポケット付き。'], { made: 'canvas', size: '38 × 12 × 36', grams: 290, from: 'shenzhen', care: 'gentle' }],
      [3051, 'tote-bag-grape', 59, 688, ['葡萄刺绣袋', '葡萄刺繡袋', 'Embroidered tote', '刺しゅうトート'], ['每一颗都是绣的', '每一顆都是繡的', 'Stitched grape by grape', 'ひと粒ずつ刺しゅう'], ['两千多针绣出一串葡萄，洗多少次都不褪色。', '兩千多針繡出一串葡萄，洗多少次都不褪色。', 'More than two thousand stitches make one bunch, and no wash takes them out.', '2,000針以上で描いたぶどう。洗っても色あせません。'], { made: 'canvas', size: '38 × 12 × 36', grams: 310, from: 'hangzhou', care: 'gentle' }, { was: 79 }],
      [3052, 'umbrella', 99, 1145, ['晴雨伞', '晴雨傘', 'Sun and rain umbrella', '晴雨兼用傘'], ['黑胶防晒', '黑膠防曬', 'Keeps the sun out, too', 'UVカット'], ['淋雨会显出茶叶花纹，晾干又藏起来。', '淋雨會顯出茶葉花紋，晾乾又藏起來。', 'Tea leaves appear on it in the rain, and hide again when it dries.', '雨にぬれると茶葉の模様が浮かび、乾くと消えます。'], { made: 'rain', size: '98 × 98 × 62', grams: 360, from: 'hangzhou', care: 'wipe' }, { choices: [colour({ picture: 'umbrella', name: ['焦糖金', '焦糖金', 'Caramel', 'キャラメル'] }, { picture: 'umbrella-leaf', name: ['茶绿', '茶綠', 'Tea green', 'ティーグリーン'] })] }],
      [3053, 'cooler-bag', 79, 523, ['保冷便当袋', '保冷便當袋', 'Cooler bag', '保冷バッグ'], ['冰着带回家', '冰著帶回家', 'Gets it home cold', '冷たいままおうちへ'], ['放得下四杯冷饮，三小时不化冰。', '放得下四杯冷飲，三小時不化冰。', 'Takes four cold drinks, and keeps their ice for three hours.', '冷たいドリンク4杯が入り、3時間氷が溶けません。'], { made: 'foil', size: '26 × 20 × 24', grams: 330, from: 'shenzhen', care: 'wipe' }],
      [3054, 'cup-sleeve', 25, 1730, ['编织杯套', '編織杯套', 'Cup sleeve', 'カップホルダー'], ['提着走', '提著走', 'With a handle', '持ち手付き'], ['给打包杯穿件毛衣，冬天不烫手，夏天不滴水。', '給外帶杯穿件毛衣，冬天不燙手，夏天不滴水。', 'A sweater for your cup: no hot fingers in winter, no drips in summer.', 'カップに着せるニット。冬は熱くなく、夏は水滴がたれません。'], { made: 'knit', size: '9 × 9 × 12', grams: 35, from: 'shenzhen', care: 'gentle' }, { choices: [colour({ picture: 'cup-sleeve', name: ['燕麦', '燕麥', 'Oat', 'オーツ'] }, { picture: 'cup-sleeve-leaf', name: ['抹茶', '抹茶', 'Matcha', '抹茶'] })] }],
    ],
  },
  {
    id: 37,
    name: ['文具', '文具', 'Stationery', '文房具'],
    short: ['文具', '文具', 'Paper', '文房具'],
    picture: 'notebook-set',
    goods: [
      [3071, 'notebook-set', 59, 456, ['茶园手账', '茶園手帳', 'Tea garden notebook', '茶園ノート'], ['附笔', '附筆', 'With a pen', 'ペン付き'], ['160页再生纸，写满一本，正好一年的茶。', '160頁再生紙，寫滿一本，剛好一年的茶。', '160 pages of recycled paper: room for a year of teas.', '再生紙160ページ。1年分のお茶の記録に。'], { made: 'paper', size: '14.5 × 21 × 1.6', grams: 280, from: 'shenzhen' }],
      [3072, 'postcard-set', 29, 890, ['明信片', '明信片', 'Postcards', 'ポストカード'], ['一套12张', '一套12張', 'Set of twelve', '12枚セット'], ['十二座茶山，十二个月。背面留了一杯茶的位置。', '十二座茶山，十二個月。背面留了一杯茶的位置。', 'Twelve tea mountains for twelve months, with room for a cup on the back.', '12の茶山と12か月。裏にはカップを置く場所があります。'], { made: 'paper', size: '10 × 15', grams: 60, from: 'shenzhen' }],
      [3073, 'sticker-sheet', 15, 3302, ['波波贴纸', '波波貼紙', 'Boba stickers', 'ボバシール'], ['防水，30枚', '防水，30枚', '30, waterproof', '防水、30枚'], ['贴电脑，贴水杯，贴老板的门。', '貼電腦，貼水杯，貼老闆的門。', "For your laptop, your cup, and your boss's door.", 'PCにも、カップにも、上司のドアにも。'], { made: 'vinyl', size: '14 × 20', grams: 15, from: 'shenzhen' }],
      [3074, 'tea-calendar', 58, 0, ['茶历', '茶曆', 'Tea calendar', 'お茶カレンダー'], ['每周一款茶', '每週一款茶', 'A tea for each week', '週替わりのお茶'], ['撕一页，泡一包：五十二周，五十二种茶。', '撕一頁，泡一包：五十二週，五十二種茶。', 'Tear off a page, brew a bag: fifty-two weeks, fifty-two teas.', '1枚めくって1包いれる。52週52種のお茶です。'], { ingredients: ['乌龙茶、绿茶、红茶等52种', '烏龍茶、綠茶、紅茶等52種', '52 teas: oolong, green, black and others', '烏龍茶、緑茶、紅茶など52種'], size: '18 × 18 × 9', grams: 150, keeps: 540, from: 'shenzhen', care: 'cool' }, { limit: 4 }],
    ],
  },
  {
    id: 38,
    name: ['居家', '居家', 'Home', 'おうち'],
    short: ['居家', '居家', 'Home', 'おうち'],
    picture: 'cushion',
    goods: [
      [3081, 'cushion', 99, 371, ['橙片抱枕', '橙片抱枕', 'Orange cushion', 'オレンジクッション'], ['45厘米，可拆洗', '45厘米，可拆洗', '45 cm, washable cover', '45cm、カバーは洗えます'], ['沙发上的一大片橙子，抱着它，等水开。', '梳化上的一大片橙，抱著它，等水滾。', 'A big slice of orange for your sofa. Hold it while the kettle boils.', 'ソファに大きなオレンジ。抱えてお湯が沸くのを待ちましょう。'], { made: 'cotton', size: '45 × 45', grams: 620, from: 'hangzhou', care: 'gentle' }],
      [3082, 'candle', 89, 940, ['茶香蜡烛', '茶香蠟燭', 'Tea candle', 'お茶のキャンドル'], ['燃烧40小时', '燃燒40小時', 'Burns for 40 hours', '燃焼40時間'], ['大豆蜡，闻起来像刚开门的茶店。', '大豆蠟，聞起來像剛開門的茶店。', 'Soy wax that smells like a tea shop in the morning.', '大豆ワックス。開店したてのお茶屋さんの香りです。'], { made: 'wax', size: '8 × 8 × 9', grams: 220, from: 'shenzhen', care: 'wick' }, { choices: [{ name: ['香味', '香味', 'Scent', '香り'], values: [{ picture: 'candle', name: ['桂花乌龙', '桂花烏龍', 'Osmanthus oolong', '桂花烏龍'] }, { picture: 'candle-rose', name: ['玫瑰红茶', '玫瑰紅茶', 'Rose black tea', 'ローズ紅茶'] }] }] }],
      [3083, 'apron', 79, 218, ['茶师围裙', '茶師圍裙', "Tea maker's apron", 'ティーメーカーのエプロン'], ['和店员同款', '和店員同款', 'Just like ours', 'お店とおそろい'], ['棉麻混纺，口袋正好放一把茶勺和一部手机。', '棉麻混紡，口袋剛好放一把茶匙和一部手機。', 'Cotton and linen, with pockets for a spoon and a phone.', '綿麻素材。ポケットに茶さじとスマホが入ります。'], { made: 'linen', size: '70 × 86', grams: 240, from: 'hangzhou', care: 'gentle' }],
      [3084, 'coasters', 32, 655, ['软木杯垫', '軟木杯墊', 'Cork coasters', 'コルクコースター'], ['一套4片', '一套4片', 'Set of four', '4枚セット'], ['吸水不留印，烫了茶叶图案。', '吸水不留印，燙了茶葉圖案。', 'They leave no rings, and each has a leaf burnt into it.', '水を吸って輪じみなし。茶葉の焼き印入りです。'], { made: 'cork', size: '10 × 10 × 0.5', grams: 60, from: 'hangzhou', care: 'wipe' }],
      [3085, 'blanket', 159, 183, ['奶盖绒毯', '奶蓋絨毯', 'Cheese foam blanket', 'チーズフォームブランケット'], ['150 × 200厘米', '150 × 200厘米', '150 × 200 cm', '150×200cm'], ['像奶盖一样软。看剧、喝茶、不想动。', '像奶蓋一樣軟。追劇、喝茶、不想動。', 'As soft as our cheese foam. For a film, a tea, and no plans.', 'チーズフォームのようにふわふわ。映画とお茶のおともに。'], { made: 'fleece', size: '150 × 200', grams: 900, from: 'hangzhou', care: 'gentle' }, { was: 199 }],
    ],
  },
];
