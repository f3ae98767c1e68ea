import { observer } from 'mobx-react-lite';
import { useEffect, useRef, useState } from 'react';
import { ScrollView, Text, View } from 'react-native';
import { LogReporter } from '#/adapter/logReporter';
import { isWifiConnected } from '#/adapter/nativeUtil';
import { UiFeedback } from '#/adapter/uiFeedback';
import { fetchAppVersion } from '#/api/appVersion';
import type { AppVersionInfo } from '#/api/records/app';
import { colors } from '#/config/colors';
import { platformName } from '#/config/platformName';
import { routes } from '#/config/routes';
import { pathInView } from '#/framework/frame';
import { createStyles } from '#/framework/units';
import { Box, DialogButtons } from '#/kit/Box';
import { Button } from '#/kit/Button';
import { Icon } from '#/kit/Icon';
import { ProgressBar } from '#/kit/ProgressBar';
import { type } from '#/kit/type';
import { together } from '#/lang/phrases';
import { appUpdate, canInstall, onUpdateProgress } from '#/platform/appUpdate';
import { localeCountry } from '#/platform/locale';
import { AboveAll } from '#/platform/overlay';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';

type Shown = 'app' | 'hot' | 'download';

interface Props {
  /** Runs when there is no update or the customer postpones it. */
  checkAppVersionFinish?: () => void;
}

const report = (error: unknown, method: string) =>
  void LogReporter.script(error, 'components/AppUpdateAlert', { method });

/** A new build goes first, because it includes the latest scripts. */
async function findUpdate({ version, hotUpdate }: AppVersionInfo): Promise<Shown | undefined> {
  let method = 'checkAppUpdate';
  try {
    if (version && (await appUpdate.checkForAppUpdate(version.versionCode))) return 'app';
    method = 'checkHotUpdate';
    if (hotUpdate && (await appUpdate.checkForHotUpdate(hotUpdate.versionCode))) return 'hot';
  } catch (error) {
    report(error, method);
  }
  return undefined;
}

const megabytes = (bytes: number | undefined) => (bytes ? (bytes / 1024 / 1024).toFixed(2) : '0');

/**
 * Checks for a newer version once after mounting, and offers to install it. A required one covers every
 * page, others are offered at home.
 */
export const AppUpdateAlert = observer(({ checkAppVersionFinish }: Props) => {
  const texts = useLang('transfer');
  const [shown, setShown] = useState<Shown>();
  const [isRequired, setIsRequired] = useState(false);
  const [data, setData] = useState<AppVersionInfo>({});
  const [progress, setProgress] = useState(0);
  const [isWifi, setIsWifi] = useState(false);
  const [downloadTitle, setDownloadTitle] = useState<string>();
  const finish = useRef(checkAppVersionFinish);
  finish.current = checkAppVersionFinish;

  useEffect(() => {
    const subscription = onUpdateProgress(setProgress);
    const check = async () => {
      const { data: found } = await fetchAppVersion(localeCountry() || 'CN');
      const update = found && (await findUpdate(found));
      if (!update) return finish.current?.();
      setData(found);
      setIsRequired(update === 'app' && !!found.version?.forceUpdate);
      setShown(update);
    };
    check().catch((error) => {
      report(error, 'syncAppVersion');
      finish.current?.();
    });
    void isWifiConnected().then(setIsWifi);
    appUpdate.loadSuccess();
    return () => subscription.remove();
  }, []);

  const download = (title: string | undefined) => {
    setProgress(0);
    setDownloadTitle(title);
    setShown('download');
  };

  const done = (success: boolean) => {
    // If it has failed, the customer can go on with this version: the download may be broken.
    setShown(undefined);
    const title = success ? texts.transfer_update_success : texts.transfer_update_fail;
    void UiFeedback.showToast({ title: title ?? '' });
  };

  const updateApp = () => {
    if (!data.version) return;
    const { md5, versionCode, url } = data.version;
    if (platformName() === 'ios' || !canInstall()) return appUpdate.synciOSApp(url);
    download(texts.transfer_updating);
    appUpdate.syncAndroidApp(md5, versionCode, url, done);
  };

  const updateScripts = () => {
    if (!data.hotUpdate) return;
    const { restartAfterUpdate, md5, versionCode, url } = data.hotUpdate;
    download(texts.transfer_please_wait);
    appUpdate.syncHot(restartAfterUpdate, md5, versionCode, url, done);
  };

  const dismiss = () => {
    setShown(undefined);
    checkAppVersionFinish?.();
  };

  if (!shown || !(isRequired || pathInView() === routes.home)) return null;
  const alert = (
    <Box
      name={shown === 'app' ? data.version?.title : texts.transfer_discover_new_version}
      role="alertdialog"
      style={styles.card}
    >
      {shown === 'app' && (
        <>
          {!isRequired && (
            <Tappable
              aria-label={texts.transfer_update_later}
              style={styles.close}
              onPress={dismiss}
            >
              <Icon src="/img/common/ic_app_update_close.png" style={styles.closeIcon} />
            </Tappable>
          )}
          <Icon src="/img/common/ic_app_update_land.png" style={styles.land} />
          <Text style={styles.title}>{data.version?.title}</Text>
          <ScrollView nestedScrollEnabled style={styles.news} contentContainerStyle={styles.points}>
            {(data.version?.description ?? '').split('\n').map((line, index) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: two points may read the same
              <View key={index} style={styles.point}>
                <View style={styles.dot} />
                <Text style={styles.line}>{line}</Text>
              </View>
            ))}
          </ScrollView>
          <Button text={texts.transfer_update_straightway} onPress={updateApp} />
          <Text style={styles.note}>
            {isWifi ? texts.transfer_wifi_status : texts.transfer_wifi_status2}
          </Text>
        </>
      )}
      {shown === 'hot' && (
        <>
          <Text style={styles.title}>{texts.transfer_discover_new_version}</Text>
          <Text style={styles.line}>
            {together(texts.transfer_resource_size, ` ${megabytes(data.hotUpdate?.size)} MB`)}
          </Text>
          <DialogButtons
            choices={[
              { text: texts.common_cancel, onPress: dismiss },
              { text: texts.common_ensure, onPress: updateScripts },
            ]}
          />
        </>
      )}
      {shown === 'download' && (
        <>
          <Text style={styles.title}>{downloadTitle}</Text>
          <View style={styles.progress}>
            <ProgressBar
              name={downloadTitle}
              progress={progress}
              width={480}
              height={28}
              color={colors.gold}
            />
            <Text style={styles.percent}>{progress}%</Text>
          </View>
        </>
      )}
    </Box>
  );
  return isRequired ? <AboveAll>{alert}</AboveAll> : alert;
});

const styles = createStyles({
  card: { alignItems: 'center', gap: 16 },
  close: { position: 'absolute', top: 12, right: 12, padding: 4, zIndex: 1 },
  closeIcon: { width: 20, height: 20 },
  land: { width: 160, height: 110, resizeMode: 'contain' },
  title: { ...type.heading, textAlign: 'center' },
  // Limits the height, so that the button below stays visible in a small window.
  news: { alignSelf: 'stretch', flexGrow: 0, maxHeight: 180 },
  points: { gap: 8 },
  point: { flexDirection: 'row', gap: 8 },
  dot: { width: 5, height: 5, borderRadius: 3, marginTop: 8, backgroundColor: colors.gold },
  line: { ...type.text, flexShrink: 1 },
  note: { ...type.note, textAlign: 'center' },
  progress: { alignSelf: 'stretch', alignItems: 'center', gap: 10 },
  percent: type.note,
});
