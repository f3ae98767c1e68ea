import { ownTexts } from './ownTexts';

export const invoiceTexts = ownTexts({
  postage: {
    'zh-CN': '运费',
    'zh-HK': '運費',
    'en-US': 'Shipping',
    'ja-JP': '送料',
  },
  applyTitle: {
    'zh-CN': '申请发票',
    'zh-HK': '申請發票',
    'en-US': 'Request an invoice',
    'ja-JP': '領収書の申請',
  },
  noEmail: {
    'zh-CN': '请填写电子邮箱',
    'zh-HK': '請填寫電郵地址',
    'en-US': 'Please enter your email address',
    'ja-JP': 'メールアドレスを入力してください',
  },
  taxNumberFormat: {
    'zh-CN': '请填写18位数字或大写公司税号',
    'zh-HK': '請填寫18位數字或大楷公司稅號',
    'en-US': 'The tax number has 18 digits or capital letters',
    'ja-JP': '税番号は18桁の数字または大文字です',
  },
  maybeSent: {
    'zh-CN': '未收到回复，发票可能已发送。请先查看邮箱，没有收到再重新发送',
    'zh-HK': '未收到回覆，發票可能已發送。請先查看電郵，未收到再重新發送',
    'en-US':
      'We got no reply, but your invoice may be on its way. Please check your email before you send it again',
    'ja-JP':
      '応答がありませんが、送信済みの可能性があります。メールをご確認のうえ、届いていない場合は再送してください',
  },
  comesByEmail: {
    'zh-CN': '发票会发送到您填写的邮箱',
    'zh-HK': '發票會發送至您填寫的電郵',
    'en-US': 'Your invoice will come by email',
    'ja-JP': '領収書はメールでお届けします',
  },
  savePicture: {
    'zh-CN': '保存图片',
    'zh-HK': '儲存圖片',
    'en-US': 'Save picture',
    'ja-JP': '画像を保存',
  },
  noMessenger: {
    'zh-CN': '未能打开微信，请安装后再试',
    'zh-HK': '未能開啟微信，請安裝後再試',
    'en-US': "Couldn't open WeChat. Please install it and try again",
    'ja-JP': 'WeChatを開けませんでした。インストールしてからお試しください',
  },
});
