/*
 * Lets a member change name, picture, gender and birthday, and look up the birthday already
 * stored. Changes go straight into the customer's record. Name and picture also live in the club
 * entry, so the code that changes them writes both places.
 */
import type { updateUserInfo } from '#/api/member';
import type { ProfileForm } from '#/api/records/member';
import type { judgeSetBirthdayJava, setBirthdayJava } from '#/api/user';
import { type Answers, type MemberCall, Refusal, type Routes } from '../routes';
import { words } from '../wording';

const refusals = {
  birthday: words(
    '生日已设置，不能再修改',
    '生日已設定，不能再更改',
    'Your birthday is set already and can’t be changed',
    '誕生日は登録済みのため、変更できません',
  ),
  picture: words(
    '没有收到照片，请重新选择',
    '沒有收到相片，請重新選擇',
    'No photo arrived. Please choose it again',
    '写真が届きませんでした。もう一度お選びください',
  ),
};

/** Changes only what is sent. An empty name isn't accepted, and a birthday can be set only once. */
function update({ customer: { record, club }, body }: MemberCall) {
  const { nickname, imgUrl, gender, birthday }: Partial<ProfileForm> = body;
  // Name uses || and the two lines below use ??, so a blank name keeps the old one while an empty
  // picture or a gender of 0 is stored. "  Ann " becomes "Ann".
  record.name = nickname?.trim() || record.name;
  record.avatar_url = imgUrl ?? record.avatar_url;
  record.sex = gender ?? record.sex;
  record.birthday ||= birthday ?? '';
  // Copied from the record after the fallbacks above, so the club gets the final values.
  club.userName = record.name;
  club.avatarUrl = record.avatar_url;
  const { name, avatar_url, sex, birthday: day } = record;
  return { name, avatar_url, sex, birthday: day };
}

export default function profileRoutes(routes: Routes) {
  // Some pages call the address with two slashes.
  for (const path of [
    '/api/service-member/vip/user/update',
    '/api/service-member//vip/user/update',
  ])
    routes.post<typeof updateUserInfo>(path, update);

  routes.get<typeof judgeSetBirthdayJava>(
    '/api/service-member/vip/user/check/birthday',
    ({ customer }) => ({ birthday: customer.record.birthday }),
  );

  routes.post<typeof setBirthdayJava>(
    '/api/service-member/vip/user/update/birthday',
    ({ customer, body }) => {
      // The general update silently keeps an existing birthday; this call refuses instead.
      if (customer.record.birthday) throw new Refusal(400031, refusals.birthday);
      customer.record.birthday = body.birthday;
      return null;
    },
  );

  routes.post<Answers<string>>(
    '/api/service-member/vip/user/app/update/profile-picture',
    async ({ world, customer, body, origin }) => {
      if (!(body.file instanceof Blob)) throw new Refusal(400, refusals.picture);
      // The stored path is relative, so the origin is put in front to make a full address.
      const address = origin + world.uploads.add(customer, await body.file.arrayBuffer()).path;
      customer.record.avatar_url = address;
      customer.club.avatarUrl = address;
      return address;
    },
  );
}
