import { ownTexts } from './ownTexts';

export const settingTexts = ownTexts({
  infoTitle: {
    'zh-CN': '应用信息',
    'zh-HK': '應用程式資訊',
    'en-US': 'App info',
    'ja-JP': 'アプリ情報',
  },
  infoAppName: {
    'zh-CN': '应用名称：<@value@>',
    'zh-HK': '應用程式名稱：<@value@>',
    'en-US': 'App name: <@value@>',
    'ja-JP': 'アプリ名：<@value@>',
  },
  infoSystem: {
    'zh-CN': '系统：<@value@>',
    'zh-HK': '系統：<@value@>',
    'en-US': 'System: <@value@>',
    'ja-JP': 'OS：<@value@>',
  },
  infoShellVersion: {
    'zh-CN': '底包版本号：<@value@>',
    'zh-HK': '安裝包版本：<@value@>',
    'en-US': 'Installed version: <@value@>',
    'ja-JP': 'インストール版：<@value@>',
  },
  infoTextsVersion: {
    'zh-CN': '语言包版本号：<@value@>',
    'zh-HK': '語言包版本：<@value@>',
    'en-US': 'Language pack: <@value@>',
    'ja-JP': '言語パック：<@value@>',
  },
  infoAppVersion: {
    'zh-CN': 'app版本号：<@value@>',
    'zh-HK': 'App版本：<@value@>',
    'en-US': 'App version: <@value@>',
    'ja-JP': 'アプリのバージョン：<@value@>',
  },
  infoMiniProgramVersion: {
    'zh-CN': '微信小程序版本号：<@value@>',
    'zh-HK': '微信小程式版本：<@value@>',
    'en-US': 'WeChat mini program: <@value@>',
    'ja-JP': 'WeChatミニプログラム：<@value@>',
  },
  infoApiLevel: {
    'zh-CN': '系统API版本：<@value@>',
    'zh-HK': '系統API版本：<@value@>',
    'en-US': 'System API: <@value@>',
    'ja-JP': 'システムAPI：<@value@>',
  },
  infoDeviceName: {
    'zh-CN': '设备名称：<@value@>',
    'zh-HK': '裝置名稱：<@value@>',
    'en-US': 'Device name: <@value@>',
    'ja-JP': 'デバイス名：<@value@>',
  },
  infoMaker: {
    'zh-CN': '设备生产商：<@value@>',
    'zh-HK': '裝置製造商：<@value@>',
    'en-US': 'Manufacturer: <@value@>',
    'ja-JP': 'メーカー：<@value@>',
  },
  infoBrand: {
    'zh-CN': '设备品牌：<@value@>',
    'zh-HK': '裝置品牌：<@value@>',
    'en-US': 'Brand: <@value@>',
    'ja-JP': 'ブランド：<@value@>',
  },
  infoBuildNumber: {
    'zh-CN': 'BuildNumber：<@value@>',
    'zh-HK': 'Build編號：<@value@>',
    'en-US': 'Build number: <@value@>',
    'ja-JP': 'ビルド番号：<@value@>',
  },
  infoBundleId: {
    'zh-CN': 'BundleId：<@value@>',
    'zh-HK': 'Bundle ID：<@value@>',
    'en-US': 'Bundle ID: <@value@>',
    'ja-JP': 'バンドルID：<@value@>',
  },
  infoModel: {
    'zh-CN': '设备型号：<@value@>',
    'zh-HK': '裝置型號：<@value@>',
    'en-US': 'Model: <@value@>',
    'ja-JP': '機種：<@value@>',
  },
  infoDeviceId: {
    'zh-CN': '系统型号：<@value@>',
    'zh-HK': '系統型號：<@value@>',
    'en-US': 'Model number: <@value@>',
    'ja-JP': 'モデル番号：<@value@>',
  },
  infoLocationEnabled: {
    'zh-CN': '是否开启定位：<@value@>',
    'zh-HK': '是否開啟定位：<@value@>',
    'en-US': 'Location on: <@value@>',
    'ja-JP': '位置情報オン：<@value@>',
  },
  infoTimeZone: {
    'zh-CN': '时区：<@value@>',
    'zh-HK': '時區：<@value@>',
    'en-US': 'Time zone: <@value@>',
    'ja-JP': 'タイムゾーン：<@value@>',
  },
  infoSimCountry: {
    'zh-CN': '运营商所在地区：<@value@>',
    'zh-HK': '電訊商所在地區：<@value@>',
    'en-US': 'SIM region: <@value@>',
    'ja-JP': 'SIMの地域：<@value@>',
  },
});
