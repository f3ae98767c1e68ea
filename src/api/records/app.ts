export interface AppVersionInfo {
  /** The newest build. */
  version?: {
    versionCode: string;
    forceUpdate: boolean;
    title: string;
    /** One point a line. */
    description?: string;
    md5: string;
    url: string;
  };
  /** The newest script package. */
  hotUpdate?: {
    versionCode: string;
    size: number;
    md5: string;
    url: string;
    restartAfterUpdate: boolean;
  };
}
