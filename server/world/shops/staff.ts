import type { StaffCard } from '#/api/records/staffCard';
import { type Wording, words } from '../../wording';
import { regions, type Shop } from './places';

const manager = words('店长', '店長', 'Shop manager', '店長');
const teaMaker = words('调饮师', '調飲師', 'Tea maker', 'ティーマスター');
const cashier = words('收银员', '收銀員', 'Cashier', 'レジ担当');

const people: [name: Wording, position: Wording, sex: 'male' | 'female'][] = [
  [words('林晓雯', '林曉雯', 'Lin Xiaowen', '林暁雯'), manager, 'female'],
  [words('陈子豪', '陳子豪', 'Chen Zihao', '陳子豪'), manager, 'male'],
  [words('黄嘉怡', '黃嘉怡', 'Huang Jiayi', '黄嘉怡'), teaMaker, 'female'],
  [words('周明轩', '周明軒', 'Zhou Mingxuan', '周明軒'), teaMaker, 'male'],
  [words('吴思琪', '吳思琪', 'Wu Siqi', '呉思琪'), teaMaker, 'female'],
  [words('何俊杰', '何俊傑', 'He Junjie', '何俊傑'), cashier, 'male'],
  [words('罗雨桐', '羅雨桐', 'Luo Yutong', '羅雨桐'), cashier, 'female'],
];

/** Cards of the shop's staff, with the temperature that was taken when the shop last opened. */
export function staffOf(
  { id, open_at, region_code }: Shop,
  now: number,
  say: (wording: Wording) => string,
): StaffCard[] {
  const [hours = 0, minutes = 0] = open_at.split(':').map(Number);
  const sinceOpening = regions[region_code].hoursFromUtc - hours - minutes / 60;
  const day = new Date(now + sinceOpening * 3_600_000).toISOString().slice(0, 10);
  return people
    .filter((_, index) => (index + id) % 3 !== 0)
    .map(([name, position, sex], index) => ({
      userName: say(name),
      position: say(position),
      sex,
      temperature: (36.2 + ((id + index * 3) % 7) / 10).toFixed(1),
      updatedAt: `${day} ${open_at}:00`,
    }));
}
