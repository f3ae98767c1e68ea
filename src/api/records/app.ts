export interface AppVersionInfo {
  /** Newest build. */
  version?: AppBuild;
  /** Newest script package. */
  hotUpdate?: ScriptPackage;
}

export interface AppBuild {
  versionCode: string;
  forceUpdate: boolean;
  title: string;
  /** One point per line. */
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
