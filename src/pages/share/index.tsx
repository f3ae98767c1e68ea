import { action, observable } from 'mobx';
import { View } from 'react-native';
import { objToStr } from '#/adapter/jsonUtil';
import { PayManager } from '#/adapter/payManager';
import { postOrderpayment } from '#/api/payment';
import { ShareWrapper } from '#/components/ShareWrapper';
import { AppConfig } from '#/config/appConfig';
import { routes } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { Page } from '../Page';

const sample = '分享网页测试';

/** For developers: tests the share sheet and the Japanese payment on a real phone. No page leads here. */
export default class ShareTestPage extends Page {
  @observable accessor sharing = false;

  override componentDidMount() {
    const { publicKey } = AppConfig.ElepayConf;
    PayManager.initElepay({ publicKey, apiUrl: '', languageKey: 'simplifiedchinise' });
  }

  @action private share(sharing: boolean) {
    this.sharing = sharing;
  }

  private async pay() {
    const { code, data } = await postOrderpayment({
      hasWallet: false,
      is_app: 1,
      orderNo: '755001202009091526060003',
      selectWallet: false,
      trade_type: 'ELEPAY',
    });
    if (code === 0) PayManager.jpPay(objToStr(data?.[0]?.preCreateData), () => {});
  }

  render() {
    return (
      <View style={styles.page}>
        <Button text="分享按钮1" onPress={() => this.share(true)} />
        <Button kind="second" text="日本支付" onPress={() => void this.pay()} />
        <ShareWrapper
          show={this.sharing}
          channel={[1, 2, 4]}
          shareData={{
            title: sample,
            content: sample,
            imageUrl: AppConfig.shareImgURL,
            path: routes.my,
          }}
          shareCancel={() => this.share(false)}
          shareResult={() => this.share(false)}
        />
      </View>
    );
  }
}

const styles = createStyles({ page: { padding: 24, gap: 16 } });
