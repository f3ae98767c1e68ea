import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import type { AppLanguage } from '#/adapter/deviceLocale';
import { createStyles } from '#/framework/units';
import { LangStore } from '#/lang/langStore';
import { useLang } from '#/store/context';
import { commonTexts } from '#/texts/common';
import { failurePictures } from './failurePictures';
import { Icon } from './Icon';
import { RetryButton } from './RetryButton';
import { type } from './type';

/** Used until the language pack has loaded. */
const ownTexts: Record<AppLanguage, [failed: string, reload: string]> = {
  'zh-CN': ['网络开小差了，请重试', '重新加载'],
  'zh-HK': ['網絡連線不穩，請再試一次', '重新載入'],
  'zh-MO': ['網絡連線不穩，請再試一次', '重新載入'],
  'en-US': ["There's a problem with the connection. Please try again", 'Reload'],
  'ja-JP': ['接続に問題があります。もう一度お試しください', '再読み込み'],
};

interface Props {
  /** The server's error message. */
  reason?: string;
  /** The page itself couldn't be downloaded. */
  isMissing?: boolean;
  /** The page is for members only. Reloading shows the login. */
  needsLogin?: boolean;
  retry?: () => unknown;
}

/** Shown in place of a page that failed to load. */
export const FailedPage = observer(({ isMissing, needsLogin, retry, ...props }: Props) => {
  const texts = useLang('common');
  const [ownFailed, ownReload] = ownTexts[LangStore.wanted];
  const reload = (needsLogin && texts.login_to_see) || (texts.common_reload ?? ownReload);
  const reason = isMissing ? commonTexts.noAnswer : props.reason;
  const why = needsLogin ? texts.center_login_need_text1 : reason;
  // Requests without an answer bring this reason. Missing texts couldn't be downloaded.
  const isOffline = !needsLogin && (reason === commonTexts.noAnswer || !texts.common_reload);
  return (
    <View style={[styles.page, needsLogin && styles.aboveLogin]}>
      <Icon src={failurePictures[isOffline ? 'offline' : 'failed']} style={styles.picture} />
      <Text style={styles.text}>{why || (texts.common_reload_failed ?? ownFailed)}</Text>
      {retry && <RetryButton text={reload} retry={retry} hasFailed={!needsLogin} />}
    </View>
  );
});

const styles = createStyles({
  page: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 20,
    padding: 32,
  },
  /** The login covers the lower part of the page. */
  aboveLogin: { justifyContent: 'flex-start', paddingTop: 48 },
  picture: { width: 180, height: 150 },
  text: { ...type.text, textAlign: 'center' },
});
