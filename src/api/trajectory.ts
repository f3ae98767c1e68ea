import { SystemInfo } from '#/adapter/systemInfo';
import { httpQuery } from './client';

export const LoginSource = { rn: 'marnivex_app', weapp: 'marnivex_wx', alipay: 'marnivex_zfb' };

export interface TrajectoryRecord {
  latitude: number | null;
  longitude: number | null;
  event_id: string;
  come_in_type: number;
  marnivex_grade: string;
  star_grade: number;
  member_id: number;
  user_status: 'guest' | 'login';
  shop_name: unknown;
  shop_id: unknown;
  session_id: string;
  uuid: string;
  page: string;
  type: string;
  action_type: string;
  user_type: string;
  data: Record<string, unknown>;
}

/** Sent as a query, because an action would make pages ask for their data again. */
export async function postTrajectory(record: TrajectoryRecord) {
  const access_time = Date.now();
  const { system } = await SystemInfo.getSystemInfoSync();
  return httpQuery('/dataApi/', {
    login_source: LoginSource.rn,
    os: system,
    log_code: 1,
    access_time,
    ...record,
  });
}
