import { observer } from 'mobx-react-lite';
import { StyleSheet, Text, View } from 'react-native';
import { tell } from '#/adapter/feedback';
import { isMissing, ShareApi } from '#/adapter/share';
import { UiFeedback } from '#/adapter/uiFeedback';
import { WeChatSdk } from '#/adapter/weChatSdk';
import { AppConfig } from '#/config/appConfig';
import { colors } from '#/config/colors';
import { settings } from '#/config/settings';
import { createStyles } from '#/framework/units';
import { AboveSheet } from '#/kit/AboveSheet';
import { FootRoom } from '#/kit/FootRoom';
import { type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { PlainImage } from '#/platform/PlainImage';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';
import { commonTexts } from '#/texts/common';
import { shareTexts } from '#/texts/share';

export interface ShareData {
  title?: string;
  content?: string;
  /** The page that the shared card opens in the chain's mini-program. */
  path?: string;
  url?: string;
  /** Picture for the channels that share a web page. */
  imageUrl?: string;
  thumbImage?: string;
  hdThumbImage?: string;
}

export const SharePlatform = { friend: 1, moments: 2, alipay: 4, weibo: 0 };

const channels = [
  {
    platform: SharePlatform.friend,
    label: () => shareTexts.friend,
    icon: '/img/common/share_wx.png',
  },
  {
    platform: SharePlatform.moments,
    label: () => shareTexts.moments,
    icon: '/img/common/share_wx_firend.png',
  },
  {
    platform: SharePlatform.alipay,
    label: () => LangStore.getLang('').common_pay_alipay,
    icon: '/img/common/share_alipay.png',
  },
  {
    platform: SharePlatform.weibo,
    label: () => shareTexts.weibo,
    icon: '/img/common/share_sina.png',
  },
] as const;

export interface ShareModalProps {
  channel?: number[];
  shareData: ShareData;
  cancel: () => void;
  shareResult: (result: unknown) => void;
}

const longestWait = 2000;

function send(platform: number, data: ShareData): Promise<unknown> {
  const { title, content, path, imageUrl, thumbImage, hdThumbImage, url } = data;
  if (platform !== SharePlatform.friend) {
    return ShareApi.shareComment({ platform, title, content, imageUrl, url });
  }
  return ShareApi.shareToFriend({
    platform,
    title,
    content,
    path,
    url: url || settings.webSite,
    thumbImage,
    hdThumbImage,
    miniProgramType: 0,
    userName: settings.wechatMiniProgram,
  });
}

/** Lets the customer choose where to share something. */
export const ShareModal = observer(
  ({ channel = [0, 1, 2, 4], shareData, cancel, shareResult }: ShareModalProps) => {
    const texts = useLang('common');
    const share = async (platform: number) => {
      if (!(await WeChatSdk.isWXAppInstalled())) {
        return UiFeedback.showToast({ title: 'uninstall' });
      }
      void UiFeedback.showLoading({ title: 'loading...' });
      const timer = setTimeout(UiFeedback.hideLoading, longestWait);
      const result = await send(platform, shareData);
      if (platform === SharePlatform.friend) {
        clearTimeout(timer);
        UiFeedback.hideLoading();
      }
      if (isMissing(result)) tell(commonTexts.noWechat);
      shareResult(result);
    };

    return (
      <View style={styles.layer}>
        <AboveSheet onPress={cancel} />
        <View style={styles.sheet}>
          <View style={styles.channels}>
            {channels
              .filter(({ platform }) => channel.includes(platform))
              .map(({ platform, label, icon }) => (
                <Tappable
                  key={platform}
                  aria-label={label()}
                  style={styles.channel}
                  onPress={() => share(platform)}
                >
                  <PlainImage style={styles.icon} uri={`${AppConfig.hosts.cdn}${icon}`} />
                  <Text style={styles.label}>{label()}</Text>
                </Tappable>
              ))}
          </View>
          <Tappable style={styles.cancel} onPress={cancel}>
            <Text style={styles.cancelText}>{texts.common_cancel}</Text>
          </Tappable>
          <FootRoom />
        </View>
      </View>
    );
  },
);

const styles = createStyles({
  layer: StyleSheet.absoluteFill,
  sheet: { backgroundColor: '#fff', borderTopLeftRadius: 16, borderTopRightRadius: 16 },
  channels: { flexDirection: 'row', justifyContent: 'space-around', paddingVertical: 24 },
  channel: { alignItems: 'center', gap: 8, minWidth: 64 },
  icon: { width: 48, height: 48 },
  label: { ...type.note, color: colors.ink },
  cancel: {
    height: 52,
    alignItems: 'center',
    justifyContent: 'center',
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.line,
  },
  cancelText: type.item,
});
