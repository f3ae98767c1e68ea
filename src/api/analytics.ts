import { ErrorMonitor } from '#/adapter/errorMonitor';
import { LocationAdapter } from '#/adapter/location';
import { type SessionUser, session } from '#/adapter/session';
import { SystemInfo } from '#/adapter/systemInfo';
import { IEventName, IEventType } from '#/config/analyticsEvents';
import { localStorageKeys } from '#/config/names';
import { type AnalyticsSdk, analyticsSdk } from '#/platform/analyticsSdk';
import { getStorage, setStorage } from '#/platform/storageUtil';
import { like } from '#/utils/shape';
import { uuid } from '#/utils/uuid';
import { postTrajectory, type TrajectoryRecord } from './trajectory';
import { getUserInfoJava } from './user';

type Attributes = Record<string, unknown>;
type EventName = (typeof IEventName)[keyof typeof IEventName];
type EventType = (typeof IEventType)[keyof typeof IEventType];

export interface TrackEvent {
  type: EventType;
  data?: Attributes;
}

export interface BigDataEvent {
  type?: string;
  /** `eventId` is the event's code. All other fields are sent along. */
  data: Attributes & { eventId?: string };
}

/** Loads the user from the server if the session doesn't know them yet. */
async function knownUser(): Promise<SessionUser | undefined> {
  const { userInfo } = session();
  if (userInfo.id) return userInfo;
  const { code, data } = await getUserInfoJava();
  if (code !== 0 || !data) return undefined;
  session().updateUser(data);
  return session().userInfo;
}

const text = (value: unknown) => (value ? String(value) : '');

/** The position is read only after the customer has accepted the privacy policy. */
async function findPosition() {
  const hasAgreed = await getStorage(localStorageKeys.agreePortocol);
  return hasAgreed === true ? LocationAdapter.getAllowedLocation() : null;
}

/** Sends records of what customers do to the chain's data host. */
class BigDataService {
  private static only?: BigDataService;

  static isInstance() {
    BigDataService.only ??= new BigDataService();
    return BigDataService.only;
  }

  sessionID = '';
  bigUID = '';

  private async deviceId() {
    const key = localStorageKeys.bigUid;
    this.bigUID ||= (await getStorage(key, like<string>(''))) ?? '';
    if (!this.bigUID) {
      this.bigUID = uuid();
      await setStorage(key, this.bigUID);
    }
    return this.bigUID;
  }

  async postData(type = 'click', eventId = '', data: Attributes = {}) {
    try {
      this.sessionID ||= uuid();
      const deviceId = await this.deviceId();
      const fix = await findPosition();
      const user = await knownUser();
      const record: TrajectoryRecord = {
        latitude: fix?.latitude ?? null,
        longitude: fix?.longitude ?? null,
        event_id: eventId,
        come_in_type: Number(data.come_in_type) || 0,
        marnivex_grade: user?.level || '--',
        star_grade: user?.star_level || 0,
        member_id: user?.id || 0,
        user_status: !user || user.is_guest ? 'guest' : 'login',
        shop_name: data.shop_name ?? '',
        shop_id: data.shop_id ?? '',
        session_id: this.sessionID,
        uuid: deviceId,
        page: SystemInfo.getCurrentPagePath(),
        type,
        action_type: text(data.action_type),
        user_type: text(data.user_type),
        data,
      };
      await postTrajectory(record);
    } catch (error) {
      void ErrorMonitor.pointScriptError({ error, page: 'big_data' });
    }
  }
}

export const BigData = BigDataService.isInstance();

class AnalyticsService {
  private static only?: AnalyticsService;

  static getInstance() {
    AnalyticsService.only ??= new AnalyticsService();
    return AnalyticsService.only;
  }

  /** How often an event may still be sent in this run. Other events are unlimited. */
  private whitelist: Record<string, number> = { [IEventName.LOAD_SUCCEDD]: 1 };
  private userGiven = false;

  /** `_description` only documents the calling code. */
  async event(name: EventName | '', _description: string, track?: TrackEvent, enabled = true) {
    if (!track?.type) return;
    await this.giveUser();
    const allowed = this.scanWhiteList(name);
    if (!allowed || !enabled) return;
    this.gioPost(track.type, track.data ?? {}, name === IEventName.GIO ? '' : name);
  }

  /** Tells the SDK who the customer is before the first event of a run. */
  private async giveUser() {
    if (this.userGiven) return;
    const user = await knownUser();
    if (!user?.id || this.userGiven) return;
    this.userGiven = true;
    this.gioPost(IEventType.SET_USERID, user.id);
    const levels = { vyLevel: user.level || '--', startLevel: user.star_level || 0 };
    this.gioPost(IEventType.TRACK, levels, IEventName.GETUSER);
  }

  scanWhiteList(name: string) {
    const left = this.whitelist[name];
    if (left === undefined) return true;
    this.whitelist[name] = Math.max(0, left - 1);
    return left > 0;
  }

  gioPost(type: EventType, data: unknown, name = '', pageVariable?: string) {
    try {
      if (type === 'track') {
        if (name) analyticsSdk.track(name, data as Attributes);
      } else if (type === 'setPageVariable') {
        if (pageVariable) analyticsSdk.setPageVariable(data as Attributes);
      } else if (type !== 'setUser') {
        // The other types are named after operations of the SDK.
        const operation = analyticsSdk[type as keyof AnalyticsSdk] as (data: unknown) => void;
        operation(data);
      }
    } catch (error) {
      void ErrorMonitor.pointScriptError({ error, page: 'gio' });
    }
  }

  postUserBase({ type = 'click', data }: BigDataEvent) {
    try {
      const { eventId = '', ...attributes } = data;
      void BigData.postData(type, eventId, attributes);
    } catch (error) {
      void ErrorMonitor.pointScriptError({ error, page: 'gio-bigdata' });
    }
  }
}

export const Analytics = AnalyticsService.getInstance();

/** Tracks what a customer does or sees. `what` only documents the calling code. */
export const track = (name: EventName, what: string, data: Attributes = {}) =>
  void Analytics.event(name, what, { type: IEventType.TRACK, data });
