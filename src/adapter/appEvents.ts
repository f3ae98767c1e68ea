import { EventEmitter } from '../framework/events';

/** The app event bus, with two parameters that the next page to look for them takes. */
export class AppEvents {
  private static only?: AppEvents;

  static getInstance() {
    AppEvents.only ??= new AppEvents();
    return AppEvents.only;
  }

  private _inspirationParam: unknown = null;
  private _scene: unknown = null;
  private _events?: EventEmitter;

  get events() {
    this._events ??= new EventEmitter();
    return this._events;
  }

  setInspirationParam(value: unknown) {
    this._inspirationParam = value;
  }

  /** Reading it takes it away. */
  get inspirationParam(): unknown {
    const value = this._inspirationParam;
    this._inspirationParam = null;
    const plain = value && Object.getPrototypeOf(value) === Object.prototype;
    return plain ? { ...(value as object) } : value;
  }

  setSceneParm(value: unknown) {
    this._scene = value;
  }

  get getSceneParm(): unknown {
    const value = this._scene;
    this._scene = null;
    return value;
  }
}

/** The login pages talk on a bus of their own. */
export const LoginEvents = new AppEvents();
