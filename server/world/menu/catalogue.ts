import type { Words } from './words';

/** Decides which options a product has, see `options.ts`. */
export type Kind =
  | 'fruit'
  | 'milk'
  | 'blend'
  | 'matcha'
  | 'tea'
  | 'soda'
  | 'latte'
  | 'coffee'
  | 'americano'
  | 'ice'
  | 'warm'
  | 'cone'
  | 'single'
  | 'chilled'
  | 'addon';

/** `off` is sold out today, `gone` for good. `few` are limited to some pieces a day. */
export type Mark = 'new' | 'hot' | 'deal' | 'free' | 'off' | 'gone' | 'few' | 'nodelivery';

/** `price` is in yuan. */
export type Row = [
  id: number,
  kind: Kind,
  picture: string,
  price: number,
  name: Words,
  description: Words,
  mark?: Mark,
];

// biome-ignore format: a line a product
export const catalogue: { id: number; name: Words; banner?: string; products: Row[] }[] = [
  {
    id: 101,
    name: ['当季新品', '當季新品', 'This season', '今季の新作'],
    products: [
      [1001, 'fruit', 'strawberry-cheese', 22, ['草莓雪顶', '草莓雪頂', 'Strawberry cloud', 'いちごの雪'], ['整颗草莓现捣，盖一层轻盈雪顶', '整顆草莓現搗，蓋一層輕盈雪頂', 'Whole strawberries crushed to order under a light cheese cloud', '丸ごとつぶしたいちごに、ふんわりチーズクリーム'], 'new'],
      [1002, 'milk', 'sakura-strawberry', 21, ['樱花草莓奶茶', '櫻花草莓奶茶', 'Sakura strawberry milk tea', 'さくらいちごミルクティー'], ['盐渍樱花、草莓果肉和鲜奶', '鹽漬櫻花、草莓果肉和鮮奶', 'Salted cherry blossom, strawberry and fresh milk', '塩漬け桜といちご果肉、新鮮なミルク'], 'new'],
      [1003, 'fruit', 'muscat-cheese', 25, ['手剥青提冻饮', '手剝青提凍飲', 'Muscat grape crush', 'マスカットごろごろ'], ['一颗颗手剥的青提，咬得到果肉，喝得到茶', '一顆顆手剝的青提，咬得到果肉，飲得到茶', 'Muscats peeled by hand: fruit to bite, tea to sip', '手むきマスカットの果肉と、すっきりしたお茶'], 'hot'],
      [1004, 'milk', 'chestnut-latte', 22, ['栗子拿铁茶', '栗子拿鐵茶', 'Chestnut tea latte', '栗のティーラテ'], ['糖炒栗子泥配烘焙乌龙', '糖炒栗子泥配烘焙烏龍', 'Roasted chestnut purée with toasted oolong', '焼き栗のペーストと焙煎烏龍'], 'new'],
      [1005, 'warm', 'sweet-potato-milk', 20, ['烤红薯奶茶', '烤番薯奶茶', 'Roast sweet potato milk tea', '焼きいもミルクティー'], ['慢烤流蜜红薯，暖胃又扎实', '慢烤流蜜番薯，暖胃又紮實', 'Slow-roasted sweet potato, warm and filling', 'じっくり焼いた蜜いもで、おなかもぽかぽか']],
      [1006, 'tea', 'persimmon-oolong', 18, ['柿柿如意乌龙', '柿柿如意烏龍', 'Persimmon oolong', '柿の烏龍茶'], ['柿子果酱遇上高山乌龙', '柿子果醬遇上高山烏龍', 'Persimmon jam meets high-mountain oolong', '柿ジャムと高山烏龍の出会い']],
      [1007, 'fruit', 'cranberry-winter', 20, ['蔓越莓冬日果茶', '蔓越莓冬日果茶', 'Winter cranberry tea', 'クランベリーの冬ティー'], ['蔓越莓、橙片和一点肉桂', '蔓越莓、橙片和一點肉桂', 'Cranberries, orange and a hint of cinnamon', 'クランベリーとオレンジ、シナモンをひとふり']],
      [1008, 'fruit', 'mulberry-cheese', 23, ['桑葚雪顶', '桑葚雪頂', 'Mulberry cloud', '桑の実の雪'], ['新鲜桑葚现打，酸甜浓郁，染紫舌尖', '新鮮桑葚現打，酸甜濃郁，染紫舌尖', 'Fresh mulberries, tart and deep, and a purple tongue', '搾りたての桑の実、濃い甘酸っぱさ'], 'off'],
      [1009, 'warm', 'hot-milk-tea', 19, ['桂圆红枣奶茶', '桂圓紅棗奶茶', 'Longan date milk tea', '竜眼となつめのミルクティー'], ['桂圆与红枣小火慢炖，兑进热鲜奶', '桂圓與紅棗小火慢燉，兌進熱鮮奶', 'Longan and red dates stewed slowly, then hot fresh milk', '竜眼となつめをじっくり煮て、温かいミルクで']],
    ],
  },
  {
    id: 102,
    name: ['芝士鲜果茶', '芝士鮮果茶', 'Cheese fruit teas', 'チーズフルーツティー'],
    products: [
      [1011, 'fruit', 'grape-cheese', 24, ['芝士葡萄', '芝士葡萄', 'Grape cheese tea', 'ぶどうチーズティー'], ['巨峰葡萄去皮，茉莉绿茶打底', '巨峰葡萄去皮，茉莉綠茶打底', 'Peeled kyoho grapes on jasmine green tea', '皮をむいた巨峰とジャスミン緑茶'], 'hot'],
      [1012, 'fruit', 'peach-cheese', 23, ['芝士水蜜桃', '芝士水蜜桃', 'Peach cheese tea', '白桃チーズティー'], ['水蜜桃果肉配白桃乌龙', '水蜜桃果肉配白桃烏龍', 'White peach pulp with peach oolong', '白桃の果肉と白桃烏龍'], 'deal'],
      [1013, 'fruit', 'mango-cheese', 23, ['芝士芒果', '芝士芒果', 'Mango cheese tea', 'マンゴーチーズティー'], ['台农芒果现切，绵密芝士奶盖', '台農芒果現切，綿密芝士奶蓋', 'Fresh-cut mango under thick cheese foam', '切りたてマンゴーに濃厚チーズフォーム'], 'deal'],
      [1014, 'fruit', 'dragon-fruit-cheese', 22, ['芝士火龙果', '芝士火龍果', 'Dragon fruit cheese tea', 'ドラゴンフルーツチーズティー'], ['红心火龙果与茉莉绿茶', '紅心火龍果與茉莉綠茶', 'Red dragon fruit with jasmine green tea', '赤いドラゴンフルーツとジャスミン緑茶']],
      [1015, 'fruit', 'watermelon-cheese', 20, ['芝士西瓜', '芝士西瓜', 'Watermelon cheese tea', 'すいかチーズティー'], ['冰镇西瓜现榨，清爽解渴', '冰鎮西瓜現榨，清爽解渴', 'Ice-cold pressed watermelon', '冷やしすいかの搾りたて'], 'off'],
      [1016, 'fruit', 'strawberry-cheese', 24, ['芝士草莓', '芝士草莓', 'Strawberry cheese tea', 'いちごチーズティー'], ['奶油草莓现打，双倍果肉', '奶油草莓現打，雙倍果肉', 'Sweet strawberries, twice the fruit', '甘いいちごを2倍の果肉で']],
      [1017, 'fruit', 'peach-cheese', 24, ['芝士黄桃', '芝士黃桃', 'Yellow peach cheese tea', '黄桃チーズティー'], ['黄桃大块大块地切，四季春茶清香托底', '黃桃大塊大塊地切，四季春茶清香托底', 'Yellow peach chunks on a flowery green oolong', '黄桃をごろっと、香り高い四季春茶で']],
      [1018, 'fruit', 'two-grapes-cheese', 26, ['双拼葡萄青提', '雙拼葡萄青提', 'Two-grape cheese tea', 'ダブルぶどうチーズティー'], ['一半巨峰，一半青提，两种甜一次喝到', '一半巨峰，一半青提，兩種甜一次飲到', 'Half kyoho, half muscat: two kinds of sweet in one cup', '巨峰とマスカット、ふたつの甘さを一杯で']],
      [1019, 'fruit', 'mango-cheese', 25, ['芝士芒果百香', '芝士芒果熱情果', 'Mango passion cheese tea', 'マンゴーパッションチーズ'], ['芒果的甜，百香果的香', '芒果的甜，熱情果的香', 'Sweet mango, bright passion fruit', 'マンゴーの甘さとパッションの香り'], 'off'],
      [1020, 'fruit', 'muscat-cheese', 26, ['芝士青提', '芝士青提', 'Muscat cheese tea', 'マスカットチーズティー'], ['青提果肉与咸香芝士', '青提果肉與鹹香芝士', 'Muscat pulp under salted cheese', 'マスカット果肉と塩チーズ']],
    ],
  },
  {
    id: 103,
    name: ['鲜果茶', '鮮果茶', 'Fruit teas', 'フルーツティー'],
    banner: 'menu-banner-1',
    products: [
      [1021, 'fruit', 'full-fruit-tea', 22, ['满杯鲜果茶', '滿杯鮮果茶', 'Full cup of fruit', 'フルーツいっぱいティー'], ['五种鲜果满满一杯', '五種鮮果滿滿一杯', 'Five fresh fruits, filled to the brim', '5種の果物を縁まで'], 'hot'],
      [1022, 'fruit', 'hand-crushed-lime', 16, ['手打柠檬茶', '手打檸檬茶', 'Hand-crushed lime tea', '手つぶしライムティー'], ['香水柠檬手打出香，鸭屎香茶底', '香水檸檬手打出香，鴨屎香茶底', 'Fragrant limes crushed by hand in oolong', '香りライムを手でつぶし、烏龍に'], 'hot'],
      [1023, 'fruit', 'peach-oolong', 18, ['白桃乌龙', '白桃烏龍', 'White peach oolong', '白桃烏龍'], ['清甜白桃片，微微回甘', '清甜白桃片，微微回甘', 'Slices of white peach, a soft finish', '白桃スライスとやさしい余韻'], 'deal'],
      [1024, 'fruit', 'orange-sunrise', 19, ['日出橙橙', '日出橙橙', 'Orange sunrise', 'オレンジサンライズ'], ['鲜榨橙汁与茉莉绿茶', '鮮榨橙汁與茉莉綠茶', 'Fresh orange juice and jasmine tea', '搾りたてオレンジとジャスミン茶']],
      [1025, 'fruit', 'grapefruit-green', 19, ['西柚绿茶', '西柚綠茶', 'Grapefruit green tea', 'グレープフルーツ緑茶'], ['红西柚果粒，微苦清爽', '紅西柚果粒，微苦清爽', 'Pink grapefruit, lightly bitter', 'ピンクグレープフルーツのほろ苦さ']],
      [1026, 'fruit', 'passion-fruit-tea', 17, ['百香果双响', '熱情果雙響', 'Passion fruit duo', 'パッションフルーツデュオ'], ['百香果原浆配脆弹椰果，酸得痛快', '熱情果原漿配脆彈椰果，酸得痛快', 'Sharp passion fruit pulp and crisp coconut jelly', '濃いパッション果汁とぷるぷるナタデココ']],
      [1027, 'fruit', 'lemon-black-tea', 15, ['柠檬红茶', '檸檬紅茶', 'Lemon black tea', 'レモン紅茶'], ['锡兰红茶配新鲜柠檬', '錫蘭紅茶配新鮮檸檬', 'Ceylon tea with fresh lemon', 'セイロン紅茶とフレッシュレモン']],
      [1028, 'fruit', 'lychee-rose', 20, ['荔枝玫瑰', '荔枝玫瑰', 'Lychee rose', 'ライチローズ'], ['荔枝果肉与玫瑰花香', '荔枝果肉與玫瑰花香', 'Lychee with the scent of roses', 'ライチとばらの香り']],
      [1029, 'fruit', 'pineapple-basil', 19, ['凤梨罗勒', '菠蘿羅勒', 'Pineapple basil', 'パイナップルバジル'], ['金钻凤梨与新鲜罗勒', '金鑽菠蘿與新鮮羅勒', 'Golden pineapple and fresh basil', '完熟パインとフレッシュバジル']],
      [1030, 'fruit', 'kiwi-cooler', 19, ['猕猴桃清饮', '奇異果清飲', 'Kiwi cooler', 'キウイクーラー'], ['绿心猕猴桃，酸甜刚好', '綠心奇異果，酸甜剛好', 'Green kiwi, just tart enough', 'グリーンキウイのほどよい酸味']],
      [1031, 'fruit', 'butterfly-pea-lemon', 18, ['蝶豆花柠檬', '蝶豆花檸檬', 'Butterfly pea lemon', 'バタフライピーレモン'], ['搅一搅，蓝色变紫色', '攪一攪，藍色變紫色', 'Stir it and blue turns purple', '混ぜると青から紫へ']],
      [1032, 'fruit', 'cold-brew-berry', 20, ['莓果冰茶', '莓果冰茶', 'Berry iced tea', 'ベリーアイスティー'], ['草莓、蓝莓、树莓三重奏', '草莓、藍莓、樹莓三重奏', 'Strawberry, blueberry, raspberry', 'いちご、ブルーベリー、ラズベリー']],
      [1033, 'fruit', 'pineapple-passion', 21, ['百香凤梨果茶', '熱情果菠蘿果茶', 'Pineapple passion tea', 'パインパッションティー'], ['凤梨与百香果，阳光的味道', '菠蘿與熱情果，陽光的味道', 'Pineapple and passion fruit, pure sun', 'パインとパッション、太陽の味']],
      [1034, 'fruit', 'hand-crushed-lime', 17, ['手打青柠绿茶', '手打青檸綠茶', 'Crushed lime green tea', 'つぶしライム緑茶'], ['青柠更酸更醒神', '青檸更酸更醒神', 'Greener, sharper, wide awake', 'キリッと目が覚める酸味']],
      [1035, 'fruit', 'grapefruit-green', 20, ['葡萄柚茉莉', '西柚茉莉', 'Grapefruit jasmine', 'グレープフルーツジャスミン'], ['大颗葡萄柚果肉，喝完一缕茉莉香', '大粒西柚果肉，飲完一縷茉莉香', 'Big juicy pulp, and jasmine when you think it is over', '大粒の果肉、あとからジャスミンがふわり']],
    ],
  },
  {
    id: 104,
    name: ['醇香奶茶', '醇香奶茶', 'Milk teas', 'ミルクティー'],
    products: [
      [1041, 'milk', 'jasmine-milk', 16, ['茉莉奶绿', '茉莉奶綠', 'Jasmine milk tea', 'ジャスミンミルクティー'], ['七窨茉莉花茶，鲜奶现调', '七窨茉莉花茶，鮮奶現調', 'Seven-times scented jasmine with fresh milk', '七度香りづけしたジャスミンと新鮮ミルク'], 'hot'],
      [1042, 'milk', 'oolong-milk', 16, ['乌龙鲜奶茶', '烏龍鮮奶茶', 'Oolong milk tea', '烏龍ミルクティー'], ['焙火乌龙，茶味厚实', '焙火烏龍，茶味厚實', 'Roasted oolong with body', '焙煎烏龍のしっかりした味']],
      [1043, 'milk', 'assam-milk', 15, ['阿萨姆奶茶', '阿薩姆奶茶', 'Assam milk tea', 'アッサムミルクティー'], ['经典红茶配鲜奶，丝滑得不用想', '經典紅茶配鮮奶，絲滑得不用想', 'The classic: malty black tea, silky milk', 'コクのある紅茶になめらかなミルク。迷ったらこれ']],
      [1044, 'milk', 'osmanthus-milk', 18, ['桂花酒酿奶茶', '桂花酒釀奶茶', 'Osmanthus milk tea', '金木犀ミルクティー'], ['秋天的桂花，糯糯的酒酿', '秋天的桂花，糯糯的酒釀', 'Autumn osmanthus and soft rice', '秋の金木犀と甘酒の粒']],
      [1045, 'milk', 'rose-milk', 18, ['玫瑰奶茶', '玫瑰奶茶', 'Rose milk tea', 'ローズミルクティー'], ['一杯用十二朵重瓣玫瑰，温柔不腻', '一杯用十二朵重瓣玫瑰，溫柔不膩', 'A dozen roses in every cup, soft and never perfumed', '一杯にばら12輪。やさしく香ります']],
      [1046, 'blend', 'pudding-milk', 18, ['布丁奶茶', '布甸奶茶', 'Pudding milk tea', 'プリンミルクティー'], ['嫩滑鸡蛋布丁沉在杯底', '嫩滑雞蛋布甸沉在杯底', 'Silky egg pudding at the bottom', 'なめらかな卵プリン入り']],
      [1047, 'blend', 'grass-jelly-milk', 17, ['仙草奶茶', '仙草奶茶', 'Grass jelly milk tea', '仙草ミルクティー'], ['手作仙草冻，清凉不甜腻', '手作仙草凍，清涼不甜膩', 'Homemade grass jelly, cool and light', '手づくり仙草ゼリー、さっぱり']],
      [1048, 'blend', 'coconut-jelly-milk', 17, ['椰果奶茶', '椰果奶茶', 'Coconut jelly milk tea', 'ナタデココミルクティー'], ['脆弹椰果铺满杯底，越嚼越香', '脆彈椰果鋪滿杯底，越嚼越香', 'Crisp coconut jelly to chew between the sips', 'ぷるぷるのナタデココをたっぷり底に']],
      [1049, 'blend', 'red-bean-milk', 18, ['红豆奶茶', '紅豆奶茶', 'Red bean milk tea', 'あずきミルクティー'], ['红豆慢煮三小时，颗颗起沙', '紅豆慢煮三小時，顆顆起沙', 'Red beans cooked for three hours until they melt', '3時間煮たあずきが、ほろりとほどける']],
      [1050, 'blend', 'taro-boba', 20, ['芋泥奶茶', '芋泥奶茶', 'Taro milk tea', 'タロイモミルクティー'], ['荔浦芋头蒸熟手捣', '荔浦芋頭蒸熟手搗', 'Steamed taro mashed by hand', '蒸して手でつぶしたタロイモ'], 'deal'],
      [1051, 'milk', 'sakura-boba', 19, ['樱花奶茶', '櫻花奶茶', 'Sakura milk tea', 'さくらミルクティー'], ['淡淡樱花香，粉色小丸子沉在杯底', '淡淡櫻花香，粉色小丸子沉在杯底', 'A breath of cherry blossom, pink pearls at the bottom', 'ほのかな桜の香りとピンクの小さな白玉'], 'off'],
      [1052, 'milk', 'oolong-milk', 17, ['铁观音奶茶', '鐵觀音奶茶', 'Tieguanyin milk tea', '鉄観音ミルクティー'], ['先闻到炭焙香，再尝到奶香', '先聞到炭焙香，再嚐到奶香', 'Charcoal roast first, creamy milk second', 'まず炭火の香り、あとからミルクのコク']],
      [1053, 'milk', 'assam-milk', 17, ['港式丝袜奶茶', '港式絲襪奶茶', 'Hong Kong milk tea', '香港式ミルクティー'], ['六种茶拼配，撞茶四次', '六種茶拼配，撞茶四次', 'Six teas, pulled four times', '6種の茶葉を4回こして']],
      [1054, 'milk', 'jasmine-milk', 18, ['栀子奶绿', '梔子奶綠', 'Gardenia milk tea', 'くちなしミルクティー'], ['把夏夜的栀子花香，留在一杯奶绿里', '把夏夜的梔子花香，留在一杯奶綠裏', 'Gardenias on a summer night, caught in milk tea', '夏の夜のくちなしを、ミルクティーに閉じこめて']],
    ],
  },
  {
    id: 105,
    name: ['波波珍珠', '波波珍珠', 'Boba', 'タピオカ'],
    banner: 'menu-banner-2',
    products: [
      [1061, 'milk', 'brown-sugar-boba', 19, ['黑糖波波奶', '黑糖波波奶', 'Brown sugar boba', '黒糖タピオカミルク'], ['黑糖慢熬波波，虎纹挂壁', '黑糖慢熬波波，虎紋掛壁', 'Boba simmered in brown sugar, tiger stripes and all', '黒糖で煮たタピオカの虎もよう'], 'hot'],
      [1062, 'milk', 'brown-sugar-cheese', 22, ['黑糖波波雪顶', '黑糖波波雪頂', 'Brown sugar boba cloud', '黒糖タピオカの雪'], ['波波鲜奶加一层雪顶', '波波鮮奶加一層雪頂', 'Boba and milk under a cheese cloud', 'タピオカミルクにチーズクリーム']],
      [1063, 'blend', 'pearl-milk-tea', 16, ['珍珠奶茶', '珍珠奶茶', 'Pearl milk tea', 'タピオカミルクティー'], ['软糯珍珠配浓红茶奶，最初的那一杯', '軟糯珍珠配濃紅茶奶，最初的那一杯', 'Soft pearls, strong tea, milk: the one it all began with', 'もちもちタピオカと濃い紅茶。はじまりの一杯']],
      [1064, 'milk', 'amber-boba-oat', 21, ['琥珀波波燕麦奶', '琥珀波波燕麥奶', 'Amber boba oat milk', '琥珀タピオカオーツミルク'], ['燕麦奶的谷物香，琥珀波波的焦糖甜', '燕麥奶的穀物香，琥珀波波的焦糖甜', 'Grainy oat milk and caramel-sweet amber boba', 'オーツミルクの香ばしさと琥珀タピオカの甘さ']],
      [1065, 'blend', 'taro-boba', 22, ['芋泥波波奶茶', '芋泥波波奶茶', 'Taro boba milk tea', 'タロイモタピオカ'], ['芋泥和波波，双倍满足', '芋泥和波波，雙倍滿足', 'Taro and boba, twice the comfort', 'タロイモとタピオカのダブル満足']],
      [1066, 'latte', 'boba-latte', 23, ['波波拿铁', '波波拿鐵', 'Boba latte', 'タピオカラテ'], ['浓缩咖啡遇上黑糖波波', '濃縮咖啡遇上黑糖波波', 'Espresso meets brown sugar boba', 'エスプレッソと黒糖タピオカ']],
      [1067, 'matcha', 'matcha-red-bean', 22, ['抹茶红豆波波', '抹茶紅豆波波', 'Matcha red bean boba', '抹茶あずきタピオカ'], ['宇治抹茶微苦，蜜红豆和波波微甜', '宇治抹茶微苦，蜜紅豆和波波微甜', 'Bitter Uji matcha, honeyed beans, chewy boba', '宇治抹茶のほろ苦さに、蜜あずきとタピオカ']],
      [1068, 'milk', 'cocoa-boba', 20, ['可可波波', '可可波波', 'Cocoa boba', 'ココアタピオカ'], ['比利时可可，浓得刚好', '比利時可可，濃得剛好', 'Belgian cocoa, just thick enough', 'ベルギーココアの濃さ']],
      [1069, 'milk', 'coconut-boba', 20, ['椰椰波波', '椰椰波波', 'Coconut boba', 'ココナッツタピオカ'], ['现榨生椰乳，配热煮的软糯波波', '現榨生椰乳，配熱煮的軟糯波波', 'Fresh coconut milk over warm, soft boba', '搾りたてココナッツミルクと煮たてのタピオカ']],
      [1070, 'milk', 'pearl-milk-tea', 18, ['乌龙珍珠奶茶', '烏龍珍珠奶茶', 'Oolong pearl milk tea', '烏龍タピオカミルクティー'], ['焙火乌龙打底，茶味更重，珍珠更香', '焙火烏龍打底，茶味更重，珍珠更香', 'Roasted oolong under the pearls, strong and dark', '焙煎烏龍でお茶の味をしっかりと']],
      [1071, 'milk', 'amber-boba-oat', 20, ['琥珀波波鲜奶', '琥珀波波鮮奶', 'Amber boba milk', '琥珀タピオカミルク'], ['不含茶，孩子也能喝', '不含茶，小朋友也能飲', 'No tea in it, good for children', 'お茶なし、お子さまにも']],
    ],
  },
  {
    id: 106,
    name: ['纯茶冷泡', '純茶冷泡', 'Pure tea', 'ストレートティー'],
    products: [
      [1081, 'tea', 'jasmine-green', 10, ['茉莉绿茶', '茉莉綠茶', 'Jasmine green tea', 'ジャスミン緑茶'], ['明前绿茶窨了五次茉莉，清香扑鼻', '明前綠茶窨了五次茉莉，清香撲鼻', 'Early-spring green tea, scented five times with jasmine', '春摘み緑茶に五度ジャスミンを香らせて']],
      [1082, 'tea', 'high-mountain-oolong', 12, ['高山乌龙', '高山烏龍', 'High-mountain oolong', '高山烏龍'], ['海拔一千二百米的清甜', '海拔一千二百米的清甜', 'Sweetness from 1,200 metres', '標高1200mの清らかな甘み']],
      [1083, 'tea', 'ruby-black', 12, ['红玉红茶', '紅玉紅茶', 'Ruby black tea', '紅玉紅茶'], ['带一点薄荷与肉桂香', '帶一點薄荷與肉桂香', 'With notes of mint and cinnamon', 'ミントとシナモンの香り']],
      [1084, 'tea', 'osmanthus-oolong', 13, ['桂花乌龙', '桂花烏龍', 'Osmanthus oolong', '金木犀烏龍'], ['一口桂花，一口茶', '一口桂花，一口茶', 'A sip of blossom, a sip of tea', '花ひとくち、お茶ひとくち']],
      [1085, 'tea', 'cold-brew-peach', 14, ['冷泡白桃', '冷泡白桃', 'Cold brew peach', '水出し白桃'], ['八小时低温慢泡，桃香不苦不涩', '八小時低溫慢泡，桃香不苦不澀', 'Eight slow hours in the cold: peach, no bitterness', '8時間の水出しで、渋みのない桃の香り']],
      [1086, 'tea', 'cold-brew-citrus', 14, ['冷泡柑橘', '冷泡柑橘', 'Cold brew citrus', '水出しシトラス'], ['陈皮与鲜橙的层次', '陳皮與鮮橙的層次', 'Aged peel and fresh orange', '陳皮とオレンジの重なり']],
      [1087, 'tea', 'cold-brew-white-tea', 15, ['冷泡白茶', '冷泡白茶', 'Cold brew white tea', '水出し白茶'], ['福鼎白茶，清润毫香', '福鼎白茶，清潤毫香', 'Silver-tipped and soft', '福鼎白茶のやわらかさ']],
      [1088, 'tea', 'ruby-black', 13, ['锡兰冰红茶', '錫蘭冰紅茶', 'Iced Ceylon', 'アイスセイロン'], ['大块冰撞红茶，不加糖也好喝', '大塊冰撞紅茶，不加糖也好飲', 'Poured over big ice, good without sugar', '大きな氷で一気に冷やして。無糖でもおいしい']],
      [1089, 'tea', 'high-mountain-oolong', 14, ['炭焙铁观音', '炭焙鐵觀音', 'Charcoal oolong', '炭焙鉄観音'], ['炭火慢焙，喉韵悠长', '炭火慢焙，喉韻悠長', 'Roasted over charcoal, long finish', '炭火焙煎、長い余韻']],
      [1090, 'tea', 'chrysanthemum', 12, ['金丝皇菊', '金絲皇菊', 'Golden chrysanthemum', '菊花茶'], ['一朵菊花慢慢开，不含咖啡因', '一朵菊花慢慢開，不含咖啡因', 'A blossom opens in the glass; no caffeine', 'グラスの中で花ひらく、カフェインなし']],
      [1091, 'tea', 'ruby-black', 12, ['正山小种', '正山小種', 'Smoky black tea', '正山小種'], ['松烟香，桂圆汤', '松煙香，桂圓湯', 'Pine smoke and longan', '松の燻香と竜眼の甘み']],
    ],
  },
  {
    id: 107,
    name: ['气泡茶', '氣泡茶', 'Sparkling teas', 'スパークリングティー'],
    products: [
      [1101, 'soda', 'sparkling-lychee', 18, ['荔枝气泡茶', '荔枝氣泡茶', 'Sparkling lychee', 'スパークリングライチ'], ['剥壳荔枝沉在杯底，细密气泡往上跑', '剝殼荔枝沉在杯底，細密氣泡往上跑', 'Peeled lychees below, fine bubbles on their way up', '皮をむいたライチに、細かな泡が立ちのぼる'], 'free'],
      [1102, 'soda', 'cold-brew-citrus', 18, ['柚子气泡茶', '柚子氣泡茶', 'Sparkling yuzu', 'スパークリングゆず'], ['柚子蜜调进青柠气泡，酸甜带一点皮香', '柚子蜜調進青檸氣泡，酸甜帶一點皮香', 'Yuzu honey and lime with a little zest', 'ゆず蜜とライム、皮の香りをひとさじ'], 'free'],
      [1103, 'soda', 'butterfly-pea-lemon', 18, ['晚霞气泡茶', '晚霞氣泡茶', 'Sparkling sunset', 'スパークリングサンセット'], ['蝶豆花与粉红柠檬', '蝶豆花與粉紅檸檬', 'Butterfly pea and pink lemon', 'バタフライピーとピンクレモン'], 'free'],
      [1104, 'soda', 'cold-brew-berry', 19, ['莓果气泡茶', '莓果氣泡茶', 'Sparkling berry', 'スパークリングベリー'], ['草莓、蓝莓一口炸开，越喝越清醒', '草莓、藍莓一口炸開，越飲越清醒', 'Strawberries and blueberries that burst on the tongue', 'いちごとブルーベリーが口の中ではじける'], 'free'],
      [1105, 'soda', 'orange-sunrise', 18, ['橙香气泡茶', '橙香氣泡茶', 'Sparkling orange', 'スパークリングオレンジ'], ['橙皮香气，清清爽爽', '橙皮香氣，清清爽爽', 'Orange zest, crisp', 'オレンジピールのさわやかさ'], 'free'],
      [1106, 'soda', 'grapefruit-green', 18, ['西柚气泡茶', '西柚氣泡茶', 'Sparkling grapefruit', 'スパークリンググレープフルーツ'], ['微苦带甜，适合下午', '微苦帶甜，適合下午', 'Bitter-sweet, for the afternoon', 'ほろ苦く甘い、午後の一杯'], 'free'],
      [1107, 'soda', 'passion-fruit-tea', 18, ['百香气泡茶', '熱情果氣泡茶', 'Sparkling passion fruit', 'スパークリングパッション'], ['百香果籽在气泡里跳，像热带的风', '熱情果籽在氣泡裏跳，像熱帶的風', 'Passion fruit seeds dancing in the bubbles', 'パッションの種が泡の中でおどる、南国の風'], 'free'],
      [1108, 'soda', 'sparkling-peach', 19, ['白桃气泡茶', '白桃氣泡茶', 'Sparkling peach', 'スパークリングピーチ'], ['白桃香气跟着气泡往上跑', '白桃香氣跟着氣泡往上跑', 'Peach rising with the bubbles', '泡とともに立ちのぼる白桃'], 'free'],
    ],
  },
  {
    id: 108,
    name: ['抹茶', '抹茶', 'Matcha', '抹茶'],
    products: [
      [1121, 'matcha', 'matcha-latte', 20, ['抹茶拿铁', '抹茶拿鐵', 'Matcha latte', '抹茶ラテ'], ['宇治抹茶现筛现打', '宇治抹茶現篩現打', 'Uji matcha, sifted and whisked to order', '宇治抹茶を注文ごとに点てて']],
      [1122, 'matcha', 'matcha-cheese', 22, ['抹茶雪顶', '抹茶雪頂', 'Matcha cloud', '抹茶の雪'], ['抹茶微苦，雪顶微咸', '抹茶微苦，雪頂微鹹', 'Bitter matcha, salted cloud', '抹茶の苦みと塩チーズ']],
      [1123, 'matcha', 'matcha-strawberry', 23, ['抹茶草莓', '抹茶草莓', 'Matcha strawberry', '抹茶いちご'], ['红与绿的双层拿铁', '紅與綠的雙層拿鐵', 'Red and green in two layers', '赤と緑の二層ラテ']],
      [1124, 'matcha', 'matcha-red-bean', 21, ['抹茶红豆', '抹茶紅豆', 'Matcha red bean', '抹茶あずき'], ['蜜红豆垫底，抹茶慢慢沉下去', '蜜紅豆墊底，抹茶慢慢沉下去', 'Honeyed red beans with matcha sinking slowly into them', '蜜あずきに抹茶がゆっくりしみこむ']],
      [1125, 'milk', 'matcha-coconut', 21, ['抹茶椰椰', '抹茶椰椰', 'Matcha coconut', '抹茶ココナッツ'], ['生椰乳代替牛奶，抹茶喝起来更清爽', '生椰乳代替牛奶，抹茶飲起來更清爽', 'Coconut in place of milk keeps the matcha fresh', 'ミルクのかわりにココナッツで、さわやかに']],
      [1126, 'matcha', 'hojicha-latte', 19, ['焙茶拿铁', '焙茶拿鐵', 'Hojicha latte', 'ほうじ茶ラテ'], ['焦香温润，咖啡因更低', '焦香溫潤，咖啡因更低', 'Toasty, with less caffeine', '香ばしく、カフェイン控えめ']],
      [1127, 'milk', 'matcha-latte', 22, ['燕麦抹茶', '燕麥抹茶', 'Oat matcha', 'オーツ抹茶'], ['燕麦奶的谷物香，托住抹茶的回甘', '燕麥奶的穀物香，托住抹茶的回甘', 'Oat milk carries the sweet end of the matcha', 'オーツミルクが抹茶の余韻を引き立てます']],
      [1128, 'matcha', 'matcha-cheese', 23, ['抹茶栗子', '抹茶栗子', 'Matcha chestnut', '抹茶栗'], ['栗子泥垫底，抹茶浮上', '栗子泥墊底，抹茶浮上', 'Chestnut below, matcha above', '栗の上に抹茶を重ねて']],
      [1129, 'matcha', 'boba-latte', 20, ['焙茶波波', '焙茶波波', 'Hojicha boba', 'ほうじ茶タピオカ'], ['焙茶的焦香，黑糖波波的软糯', '焙茶的焦香，黑糖波波的軟糯', 'Toasty tea and soft brown sugar boba', '香ばしいほうじ茶に、もちもち黒糖タピオカ']],
    ],
  },
  {
    id: 109,
    name: ['茶咖', '茶咖', 'Tea & coffee', 'ティー＆コーヒー'],
    products: [
      [1141, 'coffee', 'tea-coffee', 18, ['鸳鸯咖啡', '鴛鴦咖啡', 'Yuenyeung', '鴛鴦コーヒー'], ['红茶与咖啡，三七开', '紅茶與咖啡，三七開', 'Black tea and coffee, seven to three', '紅茶7にコーヒー3']],
      [1142, 'americano', 'orange-americano', 18, ['橙C美式', '橙C美式', 'Orange americano', 'オレンジアメリカーノ'], ['鲜橙汁加双份浓缩', '鮮橙汁加雙份濃縮', 'Orange juice and a double shot', 'オレンジジュースにダブルショット']],
      [1143, 'coffee', 'coconut-latte', 19, ['生椰拿铁', '生椰拿鐵', 'Coconut latte', 'ココナッツラテ'], ['现榨椰乳，顺滑清香', '現榨椰乳，順滑清香', 'Fresh coconut milk, smooth', '搾りたてココナッツミルク'], 'hot'],
      [1144, 'americano', 'cheese-americano', 19, ['雪顶美式', '雪頂美式', 'Cloud americano', '雪のアメリカーノ'], ['咸香雪顶盖住黑咖啡', '鹹香雪頂蓋住黑咖啡', 'Salted cloud on black coffee', '塩チーズとブラックコーヒー']],
      [1145, 'latte', 'boba-latte', 21, ['黑糖拿铁', '黑糖拿鐵', 'Brown sugar latte', '黒糖ラテ'], ['黑糖与浓缩的焦香', '黑糖與濃縮的焦香', 'Caramel notes of brown sugar', '黒糖とエスプレッソの香ばしさ']],
      [1146, 'latte', 'osmanthus-latte', 19, ['桂花拿铁', '桂花拿鐵', 'Osmanthus latte', '金木犀ラテ'], ['桂花落在奶泡上', '桂花落在奶泡上', 'Blossom on milk foam', 'ミルクフォームに金木犀']],
      [1147, 'coffee', 'oat-latte', 20, ['燕麦拿铁', '燕麥拿鐵', 'Oat latte', 'オーツラテ'], ['植物奶，轻负担', '植物奶，輕負擔', 'Plant milk, easy going', '植物性ミルクで軽やか']],
      [1148, 'latte', 'jasmine-latte', 19, ['茉莉拿铁', '茉莉拿鐵', 'Jasmine latte', 'ジャスミンラテ'], ['花香先到，咖啡后到', '花香先到，咖啡後到', 'Blossom first, coffee second', '花の香りのあとにコーヒー']],
      [1149, 'americano', 'lemon-americano', 18, ['柠檬美式', '檸檬美式', 'Lemon americano', 'レモンアメリカーノ'], ['一片柠檬的清醒', '一片檸檬的清醒', 'Wide awake with a slice of lemon', 'レモンひと切れの目覚め']],
    ],
  },
  {
    id: 110,
    name: ['冰沙酸奶', '冰沙乳酪', 'Smoothies', 'スムージー'],
    products: [
      [1161, 'ice', 'mango-sago', 22, ['杨枝甘露', '楊枝甘露', 'Mango pomelo sago', 'マンゴーポメロ'], ['芒果、西柚和西米', '芒果、西柚和西米', 'Mango, pomelo and sago', 'マンゴーとポメロとタピオカ'], 'hot'],
      [1162, 'ice', 'strawberry-smoothie', 21, ['草莓冰沙', '草莓冰沙', 'Strawberry smoothie', 'いちごスムージー'], ['整颗冻草莓打成沙，酸甜冰爽', '整顆凍草莓打成沙，酸甜冰爽', 'Frozen strawberries, blended whole', '凍らせたいちごをまるごとミキサーに']],
      [1163, 'ice', 'avocado-smoothie', 23, ['牛油果奶昔', '牛油果奶昔', 'Avocado shake', 'アボカドシェイク'], ['一整颗牛油果，打得绵密像奶油', '一整顆牛油果，打得綿密像奶油', 'A whole avocado, blended until it is butter', 'アボカドまるごと1個をバターのようになめらかに']],
      [1164, 'ice', 'blueberry-yogurt', 21, ['蓝莓酸奶', '藍莓乳酪', 'Blueberry yogurt', 'ブルーベリーヨーグルト'], ['无糖酸奶浓得挂勺，蓝莓果酱酸甜正好', '無糖乳酪濃得掛匙羹，藍莓果醬酸甜正好', 'Plain yogurt that clings to the spoon, tart blueberries', 'スプーンに残る濃さの無糖ヨーグルトとブルーベリー']],
      [1165, 'ice', 'cookie-crush', 22, ['曲奇冰沙', '曲奇冰沙', 'Cookie crush', 'クッキークラッシュ'], ['黑可可曲奇打进冰沙，每口都有脆渣', '黑可可曲奇打進冰沙，每口都有脆粒', 'Dark cocoa cookies with a crunch in every sip', 'ココアクッキーのさくさくを毎ひとくち']],
      [1166, 'ice', 'mango-sago', 21, ['芒果酸奶', '芒果乳酪', 'Mango yogurt', 'マンゴーヨーグルト'], ['芒果丁铺满杯壁，一勺酸奶一勺果', '芒果粒鋪滿杯壁，一匙乳酪一匙果', 'Mango all around the cup: a spoon of fruit, a spoon of yogurt', 'カップいっぱいのマンゴーとヨーグルトを交互に']],
      [1167, 'ice', 'strawberry-smoothie', 22, ['草莓酸奶', '草莓乳酪', 'Strawberry yogurt', 'いちごヨーグルト'], ['酸奶浓稠，可以用勺', '乳酪濃稠，可以用匙羹食', 'Thick enough for a spoon', 'スプーンで食べる濃さ']],
      [1168, 'ice', 'kiwi-shake', 22, ['奇异果奶昔', '奇異果奶昔', 'Kiwi shake', 'キウイシェイク'], ['绿心奇异果加鲜奶，籽籽分明', '綠心奇異果加鮮奶，籽籽分明', 'Green kiwi and fresh milk, seeds and all', 'グリーンキウイと新鮮なミルク']],
      [1169, 'ice', 'cookie-crush', 22, ['可可冰沙', '可可冰沙', 'Cocoa smoothie', 'ココアスムージー'], ['浓可可打成冰沙，夏天也能喝', '濃可可打成冰沙，夏天也能飲', 'Thick cocoa, frozen for warm days', '濃いココアをひんやりフローズンに']],
      [1170, 'ice', 'mulberry-yogurt', 22, ['桑葚酸奶', '桑葚乳酪', 'Mulberry yogurt', '桑の実ヨーグルト'], ['桑葚果酱拌进浓酸奶，一圈圈的紫', '桑葚果醬拌進濃乳酪，一圈圈的紫', 'Mulberry swirled through thick yogurt', '濃厚ヨーグルトに桑の実のマーブル']],
    ],
  },
  {
    id: 111,
    name: ['暖暖热饮', '暖暖熱飲', 'Hot drinks', 'ホットドリンク'],
    products: [
      [1181, 'warm', 'ginger-brown-sugar', 15, ['黑糖姜茶', '黑糖薑茶', 'Ginger brown sugar', '黒糖しょうが湯'], ['老姜慢熬，一口就暖', '老薑慢熬，一口就暖', 'Simmered ginger, warm at the first sip', 'じっくり煮たしょうがで温まる']],
      [1182, 'warm', 'hot-milk-tea', 16, ['热奶茶', '熱奶茶', 'Hot milk tea', 'ホットミルクティー'], ['小火煮茶，奶香更浓', '小火煮茶，奶香更濃', 'Tea cooked slowly with milk', '弱火で煮出した濃いミルクティー']],
      [1183, 'warm', 'hot-matcha', 18, ['热抹茶', '熱抹茶', 'Hot matcha', 'ホット抹茶'], ['竹筅点茶，泡沫细腻', '竹筅點茶，泡沫細膩', 'Whisked with bamboo', '茶筅で点てたきめ細かい泡']],
      [1184, 'warm', 'hot-lemon-honey', 15, ['蜂蜜柠檬', '蜂蜜檸檬', 'Honey lemon', 'はちみつレモン'], ['喉咙会感谢你', '喉嚨會感謝你', 'Your throat will thank you', 'のどにやさしい一杯']],
      [1185, 'warm', 'hot-oat-latte', 19, ['热燕麦拿铁', '熱燕麥拿鐵', 'Hot oat latte', 'ホットオーツラテ'], ['早晨的第一杯', '早晨的第一杯', 'The first cup of the day', '朝の一杯目に']],
      [1186, 'warm', 'cocoa-hot', 18, ['热可可', '熱可可', 'Hot cocoa', 'ホットココア'], ['棉花糖慢慢化开', '棉花糖慢慢化開', 'A marshmallow melts on top', 'マシュマロがゆっくりとける']],
      [1187, 'warm', 'hot-milk-tea', 20, ['热栗子奶茶', '熱栗子奶茶', 'Hot chestnut milk tea', 'ホット栗ミルクティー'], ['冬天的街角味道', '冬天的街角味道', 'A winter street corner in a cup', '冬の街角の味']],
      [1188, 'warm', 'hot-lemon-honey', 16, ['热橙蜜茶', '熱橙蜜茶', 'Hot orange honey tea', 'ホットオレンジハニー'], ['橙片和蜂蜜一起热', '橙片和蜂蜜一起熱', 'Orange and honey, warmed together', 'オレンジとはちみつを温めて']],
      [1189, 'warm', 'ginger-brown-sugar', 16, ['红枣桂圆茶', '紅棗桂圓茶', 'Date and longan tea', 'なつめ竜眼茶'], ['红枣去核慢煮，暖到手心，不含咖啡因', '紅棗去核慢煮，暖到手心，不含咖啡因', 'Stoned dates, slowly simmered; warms your hands, no caffeine', 'じっくり煮たなつめで手までぽかぽか。カフェインなし']],
    ],
  },
  {
    id: 112,
    name: ['现烤与甜品', '現烤與甜品', 'Bakery & sweets', 'ベーカリー＆スイーツ'],
    products: [
      [1201, 'single', 'cheese-toast', 16, ['岩盐芝士吐司', '岩鹽芝士多士', 'Rock salt cheese toast', '岩塩チーズトースト'], ['外脆里软，拉丝芝士', '外脆裏軟，拉絲芝士', 'Crisp outside, stretchy cheese inside', '外はカリッ、中はとろけるチーズ']],
      [1202, 'single', 'matcha-toast', 17, ['抹茶吐司', '抹茶多士', 'Matcha toast', '抹茶トースト'], ['烤得酥脆，夹一层流心抹茶酱', '烤得酥脆，夾一層流心抹茶醬', 'Toasted crisp around molten matcha cream', 'カリッと焼いて、とろける抹茶クリームをはさんで']],
      [1203, 'single', 'brown-sugar-toast', 16, ['黑糖吐司', '黑糖多士', 'Brown sugar toast', '黒糖トースト'], ['黑糖烤成脆壳，咬下去咔嚓一声', '黑糖烤成脆殼，咬下去卡嚓一聲', 'Brown sugar baked to a shell that cracks', '黒糖をパリッと焼きあげて']],
      [1204, 'single', 'egg-tart', 9, ['葡式蛋挞', '葡式蛋撻', 'Egg tart', 'エッグタルト'], ['每小时一炉', '每小時一爐', 'A fresh tray every hour', '1時間ごとに焼きたて']],
      [1205, 'single', 'milk-bun', 10, ['鲜奶小餐包', '鮮奶小餐包', 'Milk buns', 'ミルクパン'], ['鲜奶和面，松软可撕', '鮮奶搓麵糰，鬆軟可撕', 'Soft, tear and share', 'ちぎって食べるやわらかさ']],
      [1206, 'single', 'cocoa-bun', 11, ['可可软欧', '可可軟歐包', 'Cocoa loaf', 'ココアパン'], ['整块黑巧藏在里面', '整塊黑朱古力藏在裏面', 'Dark chocolate hidden inside', '中にダークチョコ']],
      [1207, 'single', 'tea-donut', 12, ['樱花甜甜圈', '櫻花冬甩', 'Sakura donut', 'さくらドーナツ'], ['粉色樱花糖霜，配茶刚好', '粉色櫻花糖霜，配茶剛好', 'Pink blossom glaze, made for tea', '桜色のグレーズ、お茶のおともに']],
      [1208, 'single', 'strawberry-cake', 28, ['草莓蛋糕杯', '草莓蛋糕杯', 'Strawberry cake cup', 'いちごケーキカップ'], ['一层戚风一层奶油，草莓堆到冒尖', '一層戚風一層奶油，草莓堆到冒尖', 'Chiffon, cream, and more strawberries than fit', 'シフォンとクリームに、あふれるいちご'], 'few'],
      [1209, 'single', 'matcha-cake', 28, ['抹茶千层', '抹茶千層', 'Matcha mille crêpe', '抹茶ミルクレープ'], ['二十层薄饼，层层夹着抹茶奶油', '二十層薄餅，層層夾着抹茶奶油', 'Twenty thin crêpes with matcha cream between them', '20枚のうすい生地に抹茶クリームを重ねて'], 'nodelivery'],
      [1210, 'single', 'orange-cake', 24, ['香橙磅蛋糕', '香橙磅蛋糕', 'Orange pound cake', 'オレンジパウンドケーキ'], ['糖渍橙片铺面，切开全是橙香', '糖漬橙片鋪面，切開全是橙香', 'Candied orange on top, the scent of it inside', 'オレンジの砂糖漬けをのせ、中まで香る'], 'deal'],
      [1211, 'single', 'matcha-roll', 22, ['抹茶卷', '抹茶卷', 'Matcha roll', '抹茶ロール'], ['抹茶戚风卷住轻盈奶油和红豆', '抹茶戚風捲住輕盈奶油和紅豆', 'Matcha chiffon around light cream and red beans', '抹茶シフォンで軽いクリームとあずきを巻いて']],
      [1212, 'single', 'cocoa-roll', 22, ['可可卷', '可可卷', 'Cocoa roll', 'ココアロール'], ['可可与酸奶奶油', '可可與乳酪奶油', 'Cocoa and yogurt cream', 'ココアとヨーグルトクリーム']],
      [1213, 'single', 'snow-mochi', 12, ['雪媚娘', '雪媚娘', 'Snow mochi', '雪もち'], ['冰凉糯米皮，裹着奶油和蜜红豆', '冰涼糯米皮，裹着奶油和蜜紅豆', 'Cool, soft rice dough around cream and red beans', 'ひんやりもちもちの皮に、クリームとあずき']],
      [1214, 'single', 'matcha-mochi', 12, ['抹茶大福', '抹茶大福', 'Matcha daifuku', '抹茶大福'], ['抹茶外皮软糯，里面是绵密豆沙', '抹茶外皮軟糯，裏面是綿密豆沙', 'Soft matcha rice cake filled with smooth red bean', 'やわらかな抹茶もちに、なめらかなこしあん']],
      [1215, 'single', 'mango-mochi', 13, ['芒果大福', '芒果大福', 'Mango daifuku', 'マンゴー大福'], ['一整块熟芒果，包进雪白糯米皮', '一整塊熟芒果，包進雪白糯米皮', 'A whole piece of ripe mango in snow-white rice dough', '完熟マンゴーを真っ白なおもちで包んで'], 'gone'],
      [1216, 'cone', 'milk-ice-cream', 12, ['鲜奶冰淇淋', '鮮奶雪糕', 'Milk ice cream', 'ミルクアイス'], ['当天鲜奶现打，奶味十足', '當天鮮奶現打，奶味十足', 'Churned from the day\'s fresh milk', 'その日の新鮮なミルクで'], 'nodelivery'],
      [1217, 'cone', 'matcha-ice-cream', 14, ['抹茶冰淇淋', '抹茶雪糕', 'Matcha ice cream', '抹茶アイス'], ['宇治抹茶，先苦后甜', '宇治抹茶，先苦後甜', 'Uji matcha, bitter first, then sweet', '宇治抹茶のほろ苦さ、あとから甘み'], 'nodelivery'],
      [1218, 'cone', 'strawberry-ice-cream', 14, ['草莓冰淇淋', '草莓雪糕', 'Strawberry ice cream', 'いちごアイス'], ['当季草莓打进鲜奶，看得见果粒', '當季草莓打進鮮奶，看得見果粒', 'Strawberries of the season, bits and all', '旬のいちごをミルクに。果肉の粒も楽しい'], 'nodelivery'],
      [1219, 'single', 'matcha-donut', 12, ['抹茶甜甜圈', '抹茶冬甩', 'Matcha donut', '抹茶ドーナツ'], ['抹茶糖霜淋得满满当当', '抹茶糖霜淋得滿滿當當', 'Dipped all the way in matcha glaze', '抹茶グレーズをたっぷりかけて']],
    ],
  },
  {
    id: 113,
    name: ['带走就喝', '帶走就飲', 'Ready to go', 'すぐに持ち帰り'],
    products: [
      [1231, 'chilled', 'chilled-peach', 15, ['即饮白桃冷泡', '即飲白桃冷泡', 'Chilled peach tea', 'チルド白桃ティー'], ['冰柜里直接拿，开盖就喝', '雪櫃裏直接拿，開蓋就飲', 'Straight from the fridge, ready to sip', '冷蔵ケースからそのままどうぞ']],
      [1232, 'chilled', 'chilled-citrus', 15, ['即饮柑橘冷泡', '即飲柑橘冷泡', 'Chilled citrus tea', 'チルドシトラスティー'], ['当天冷泡封杯，橙香还在', '當天冷泡封杯，橙香還在', 'Brewed and sealed the same day', '当日に水出しして密封']],
      [1233, 'chilled', 'chilled-white-tea', 16, ['即饮福鼎白茶', '即飲福鼎白茶', 'Chilled white tea', 'チルド白茶'], ['零糖，清清淡淡', '零糖，清清淡淡', 'No sugar, light as air', '砂糖ゼロ、すっきり軽やか']],
      [1234, 'chilled', 'chilled-jasmine', 12, ['即饮茉莉绿茶', '即飲茉莉綠茶', 'Chilled jasmine tea', 'チルドジャスミンティー'], ['办公桌上放一杯', '辦公桌上放一杯', 'One for your desk', 'デスクに1杯']],
      [1235, 'chilled', 'chilled-lemon-tea', 12, ['即饮柠檬红茶', '即飲檸檬紅茶', 'Chilled lemon tea', 'チルドレモンティー'], ['新鲜柠檬片封进杯里，冰着喝最好', '新鮮檸檬片封進杯裏，凍飲最好', 'Fresh lemon sealed in; best ice-cold', 'フレッシュレモン入り。よく冷やしてどうぞ']],
      [1236, 'chilled', 'chilled-black-tea', 12, ['即饮红玉红茶', '即飲紅玉紅茶', 'Chilled ruby tea', 'チルド紅玉紅茶'], ['红茶的原味，不加糖', '紅茶的原味，不加糖', 'Black tea, nothing else', '紅茶そのまま、無糖']],
      [1237, 'single', 'cookie-box', 32, ['曲奇礼盒', '曲奇禮盒', 'Cookie box', 'クッキーボックス'], ['十二枚手工曲奇', '十二枚手工曲奇', 'Twelve handmade cookies', '手づくりクッキー12枚']],
      [1238, 'single', 'berry-cookie-box', 35, ['莓果曲奇礼盒', '莓果曲奇禮盒', 'Berry cookie box', 'ベリークッキーボックス'], ['冻干草莓与蔓越莓', '凍乾草莓與蔓越莓', 'Freeze-dried berries', 'フリーズドライベリー']],
      [1239, 'single', 'egg-roll', 22, ['手工蛋卷', '手工蛋卷', 'Egg rolls', 'エッグロール'], ['一碰就碎的酥', '一碰就碎的酥', 'Crisp to the touch', 'さくさくほろり']],
      [1240, 'single', 'matcha-egg-roll', 24, ['抹茶蛋卷', '抹茶蛋卷', 'Matcha egg rolls', '抹茶エッグロール'], ['抹茶香留在指尖', '抹茶香留在指尖', 'Matcha on your fingertips', '指先に残る抹茶の香り']],
      [1241, 'chilled', 'chilled-berry', 15, ['即饮莓果冷泡', '即飲莓果冷泡', 'Chilled berry tea', 'チルドベリーティー'], ['莓果与白茶，冷泡一夜', '莓果與白茶，冷泡一夜', 'Berries and white tea, steeped overnight', 'ベリーと白茶をひと晩水出し']],
    ],
  },
  {
    id: 114,
    name: ['加料', '加料', 'Extras', '追加トッピング'],
    products: [
      [1251, 'addon', 'extra-boba', 4, ['一份黑糖波波', '一份黑糖波波', 'A scoop of boba', '黒糖タピオカ1杯分'], ['慢熬四十分钟，可以加进购物袋里的饮品', '慢熬四十分鐘，可以加進購物袋裏的飲品', 'Simmered for forty minutes; can go into a drink in your bag', '40分煮込んだ黒糖タピオカ。カートのドリンクにも']],
      [1252, 'addon', 'extra-grass-jelly', 3, ['一份仙草冻', '一份仙草凍', 'A scoop of grass jelly', '仙草ゼリー1杯分'], ['手作仙草冻，可以加进购物袋里的饮品', '手作仙草凍，可以加進購物袋裏的飲品', 'Homemade; can go into a drink in your bag', '手づくり仙草ゼリー。カートのドリンクにも']],
      [1253, 'addon', 'extra-cheese', 6, ['一份雪顶', '一份雪頂', 'A cheese cloud', 'チーズクリーム1杯分'], ['咸香芝士打发，可以加进购物袋里的饮品', '鹹香芝士打發，可以加進購物袋裏的飲品', 'Whipped salted cheese; can go into a drink in your bag', '塩チーズのホイップ。カートのドリンクにも']],
      [1254, 'addon', 'extra-coconut-jelly', 3, ['一份椰果', '一份椰果', 'A scoop of coconut jelly', 'ナタデココ1杯分'], ['脆弹椰果，可以加进购物袋里的饮品', '脆彈椰果，可以加進購物袋裏的飲品', 'Crisp and light; can go into a drink in your bag', 'ぷるぷる食感。カートのドリンクにも']],
      [1255, 'addon', 'extra-pudding', 4, ['一份布丁', '一份布甸', 'An egg pudding', 'プリン1杯分'], ['嫩滑鸡蛋布丁，可以加进购物袋里的饮品', '嫩滑雞蛋布甸，可以加進購物袋裏的飲品', 'Silky and sweet; can go into a drink in your bag', 'なめらか卵プリン。カートのドリンクにも']],
    ],
  },
];

export interface Product {
  id: number;
  categoryId: number;
  row: Row;
  /** 0 for the catalogue's own products, from 1 on for their copies in a long menu. */
  round: number;
}

export const products: Product[] = catalogue.flatMap(({ id: categoryId, products: rows }) =>
  rows.map((row) => ({ id: row[0], categoryId, row, round: 0 })),
);

export const isFood = ({ row }: Product) => row[1] === 'single' || row[1] === 'cone';

const firstProduct = 1001;
/** Offset between the ids of a product and those of its copies in a long menu. */
export const nextRound = 300;

/** Finds the catalogue's product by its own id or by that of a copy. */
export const productOf = (id: number) =>
  products.find((product) => product.id === ((id - firstProduct) % nextRound) + firstProduct);

export function isDrink(id: number) {
  const product = productOf(id);
  return !!product && !isFood(product) && product.row[1] !== 'addon';
}
