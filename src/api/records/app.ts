export interface AppVersionInfo {
  /** The newest build. */
  version?: AppBuild;
  /** The newest script package. */
  hotUpdate?: ScriptPackage;
}

export interface AppBuild {
  versionCode: string;
  forceUpdate: boolean;
  title: string;
  /** One point a line. */
  description?: string;
  md5: string;
  url: string;
}

export interface ScriptPackage {
  versionCode: string;
  size: number;
  md5: string;
  url: string;
  restartAfterUpdate: boolean;
}
