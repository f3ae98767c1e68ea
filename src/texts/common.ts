import { ownTexts } from './ownTexts';

export const commonTexts = ownTexts({
  /** Follows a price without tax. */
  withTax: {
    'zh-CN': '（含税<@amount@>）',
    'zh-HK': '（連稅<@amount@>）',
    'en-US': '(<@amount@> incl. tax)',
    'ja-JP': '（税込<@amount@>）',
  },
  outOfDate: {
    'zh-CN': '连接中断，内容可能不是最新',
    'zh-HK': '連線中斷，內容可能不是最新',
    'en-US': 'No connection. This may be out of date',
    'ja-JP': '通信できません。最新でない場合があります',
  },
  busy: {
    'zh-CN': '访问人数较多，内容可能不是最新',
    'zh-HK': '使用人數較多，內容可能不是最新',
    'en-US': "We're very busy. This may be out of date",
    'ja-JP': '混み合っています。最新でない場合があります',
  },
  /** The phone doesn't keep every photo that was taken meanwhile. */
  photoUnsure: {
    'zh-CN': '手机刚才关闭了应用，请检查照片是否已添加',
    'zh-HK': '手機剛才關閉了應用程式，請檢查相片是否已加入',
    'en-US': 'Your phone closed the app. Please check that your photo was added',
    'ja-JP': 'アプリが終了していました。写真が追加されているかご確認ください',
  },
  longWait: {
    'zh-CN': '等待时间比平时长',
    'zh-HK': '等候時間比平時長',
    'en-US': 'This is taking longer than usual',
    'ja-JP': '通常より時間がかかっています',
  },
  stopWaiting: {
    'zh-CN': '先离开',
    'zh-HK': '先離開',
    'en-US': "Don't wait",
    'ja-JP': '待つのをやめる',
  },
  /** The time of what is shown, "14:05" or "12-29 14:05". */
  loadedAt: {
    'zh-CN': '更新于<@time@>',
    'zh-HK': '更新於<@time@>',
    'en-US': 'Updated at <@time@>',
    'ja-JP': '<@time@>時点の情報',
  },
  /** A person in an address: "李悦(女士)", "Ms Li". */
  titled: {
    'zh-CN': '<@name@>(<@title@>)',
    'zh-HK': '<@name@>(<@title@>)',
    'en-US': '<@title@> <@name@>',
    'ja-JP': '',
  },
  /** The same without a title. */
  untitled: {
    'zh-CN': '<@name@>',
    'zh-HK': '<@name@>',
    'en-US': '<@name@>',
    'ja-JP': '<@name@>様',
  },
  list: {
    'zh-CN': '<@list@>、<@next@>',
    'zh-HK': '<@list@>、<@next@>',
    'en-US': '<@list@>, <@next@>',
    'ja-JP': '<@list@>、<@next@>',
  },
  clauses: {
    'zh-CN': '<@list@>，<@next@>',
    'zh-HK': '<@list@>，<@next@>',
    'en-US': '<@list@>, <@next@>',
    'ja-JP': '<@list@>、<@next@>',
  },
  document: {
    'zh-CN': '《<@name@>》',
    'zh-HK': '《<@name@>》',
    'en-US': '<@name@>',
    'ja-JP': '「<@name@>」',
  },
  labelled: {
    'zh-CN': '<@label@>：<@value@>',
    'zh-HK': '<@label@>：<@value@>',
    'en-US': '<@label@>: <@value@>',
    'ja-JP': '<@label@>：<@value@>',
  },
  secondsLeft: {
    'zh-CN': '（<@seconds@>S）',
    'zh-HK': '（<@seconds@>S）',
    'en-US': '(<@seconds@>s)',
    'ja-JP': '（<@seconds@>秒）',
  },
  discount: {
    'zh-CN': '<@tenths@>折',
    'zh-HK': '<@tenths@>折',
    'en-US': '<@percent@>% off',
    'ja-JP': '<@percent@>%オフ',
  },
  close: {
    'zh-CN': '关闭',
    'zh-HK': '關閉',
    'en-US': 'Close',
    'ja-JP': '閉じる',
  },
  loginFailed: {
    'zh-CN': '登录失败',
    'zh-HK': '登入失敗',
    'en-US': "You're not logged in",
    'ja-JP': 'ログインしていません',
  },
  callRefused: {
    'zh-CN': '请求出错',
    'zh-HK': '請求出錯',
    'en-US': "That didn't work",
    'ja-JP': 'うまくいきませんでした',
  },
  serverFailed: {
    'zh-CN': '服务出小差啦',
    'zh-HK': '服務暫時出了點問題',
    'en-US': "We're having a problem. Please try again",
    'ja-JP': '問題が発生しました。もう一度お試しください',
  },
  noAnswer: {
    'zh-CN': '网络开小差了',
    'zh-HK': '網絡連線不穩定',
    'en-US': 'No connection. Please check your network',
    'ja-JP': '通信できません。接続状況をご確認ください',
  },
  openSettings: {
    'zh-CN': '立即开启',
    'zh-HK': '立即開啟',
    'en-US': 'Open settings',
    'ja-JP': '設定を開く',
  },
  noAlbum: {
    'zh-CN': '请在手机设置中允许保存图片',
    'zh-HK': '請在手機設定中允許儲存圖片',
    'en-US': "To save pictures, allow it in your phone's settings",
    'ja-JP': '画像を保存するには、端末の設定で写真への追加を許可してください',
  },
  noCamera: {
    'zh-CN': '请在手机设置中允许使用相机',
    'zh-HK': '請在手機設定中允許使用相機',
    'en-US': "To scan, allow the camera in your phone's settings",
    'ja-JP': '読み取るには、端末の設定でカメラの使用を許可してください',
  },
  noWechat: {
    'zh-CN': '未能打开微信',
    'zh-HK': '未能開啟微信',
    'en-US': "Couldn't open WeChat",
    'ja-JP': 'WeChatを開けませんでした',
  },
  clearText: {
    'zh-CN': '清除文字',
    'zh-HK': '清除文字',
    'en-US': 'Clear text',
    'ja-JP': '入力を消去',
  },
  customerService: {
    'zh-CN': '联系客服',
    'zh-HK': '聯絡客服',
    'en-US': 'Contact us',
    'ja-JP': 'お問い合わせ',
  },
  back: {
    'zh-CN': '返回',
    'zh-HK': '返回',
    'en-US': 'Back',
    'ja-JP': '戻る',
  },
  home: {
    'zh-CN': '首页',
    'zh-HK': '首頁',
    'en-US': 'Home',
    'ja-JP': 'ホーム',
  },
  add: {
    'zh-CN': '加一',
    'zh-HK': '加一',
    'en-US': 'Add one',
    'ja-JP': '1つ増やす',
  },
  remove: {
    'zh-CN': '减一',
    'zh-HK': '減一',
    'en-US': 'Remove one',
    'ja-JP': '1つ減らす',
  },
  messageBoxTitle: {
    'zh-CN': '标题',
    'zh-HK': '標題',
    'en-US': 'Title',
    'ja-JP': 'タイトル',
  },
  messageBoxContent: {
    'zh-CN': '我是一个弹框',
    'zh-HK': '我是一個彈出視窗',
    'en-US': 'This is a message',
    'ja-JP': 'お知らせです',
  },
});
