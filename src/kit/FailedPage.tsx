import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import type { AppLanguage } from '#/adapter/deviceLocale';
import { createStyles } from '#/framework/units';
import { LangStore } from '#/lang/langStore';
import { useLang } from '#/store/context';
import { Button } from './Button';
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
  /** The page is for members only. Reloading shows the login. */
  needsLogin?: boolean;
  retry?: () => void;
}

/** Shown in place of a page that failed to load. */
export const FailedPage = observer(({ reason, needsLogin, retry }: Props) => {
  const texts = useLang('common');
  const [ownFailed, ownReload] = ownTexts[LangStore.wanted];
  const reload = (needsLogin && texts.login_to_see) || (texts.common_reload ?? ownReload);
  const why = needsLogin ? texts.center_login_need_text1 : reason;
  return (
    <View style={[styles.page, needsLogin && styles.aboveLogin]}>
      <View style={styles.cup}>
        <View style={styles.straw} />
        <View style={styles.tea} />
      </View>
      <Text style={styles.text}>{why || (texts.common_reload_failed ?? ownFailed)}</Text>
      {retry && (
        // The label marks it as the same button to `useSeenTaps` when it is mounted again.
        <Button kind="second" size="medium" text={reload} aria-label={reload} onPress={retry} />
      )}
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
  cup: {
    width: 64,
    height: 80,
    borderWidth: 3,
    borderTopWidth: 5,
    borderColor: '#D9CFC3',
    borderBottomLeftRadius: 14,
    borderBottomRightRadius: 14,
    justifyContent: 'flex-end',
  },
  straw: {
    position: 'absolute',
    top: -28,
    left: 34,
    width: 4,
    height: 28,
    borderRadius: 2,
    backgroundColor: '#D9CFC3',
    transform: [{ rotate: '12deg' }],
  },
  tea: {
    height: 14,
    borderBottomLeftRadius: 10,
    borderBottomRightRadius: 10,
    backgroundColor: '#F0E6D8',
  },
  text: { ...type.text, textAlign: 'center' },
});
