import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { ActivityIndicator, Text } from 'react-native';
import { getRegionFromCurrentLanguage } from '#/adapter/languageUtil';
import { exitApp } from '#/adapter/nativeUtil';
import { Navigator } from '#/adapter/navigate';
import { findAgreements } from '#/api/agreement';
import { type Agreement, AgreementType } from '#/api/records/agreement';
import { colors } from '#/config/colors';
import { localStorageKeys as keys } from '#/config/names';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { useHiddenTabBar } from '#/framework/shown';
import { createStyles } from '#/framework/units';
import { Box } from '#/kit/Box';
import { Button } from '#/kit/Button';
import { MarkedText } from '#/kit/MarkedText';
import { type } from '#/kit/type';
import { marked, together } from '#/lang/phrases';
import { setStorage } from '#/platform/storageUtil';
import { useLang, useStores } from '#/store/context';

const loadAgreements = async () =>
  (await findAgreements(await getRegionFromCurrentLanguage())) ?? [];

/** Asks new customers to accept the agreements before they use the app. */
export const HomeAgreementModal = observer(({ sure }: { sure: () => void }) => {
  const { user } = useStores();
  const texts = useLang('agreement_alert');
  useHiddenTabBar(true, { animation: false });
  const [agreements, setAgreements] = useState<Agreement[]>([]);
  useEffect(() => void loadAgreements().then(setAgreements), []);

  /** Links to an agreement of the server, or to the app's own page if the server has none. */
  const link = (type: number, ownPage: string, title?: string) => ({
    style: styles.link,
    onPress: () => {
      const found = agreements.find((agreement) => agreement.type === type);
      Navigator.to(found ? url(routes.serviceProtocol, { path: found.path, title }) : ownPage);
    },
  });
  const { privacy, service } = AgreementType;

  const agree = () => {
    sure();
    void setStorage(keys.agreePortocol, true);
  };

  const refuse = () => {
    void setStorage(keys.agreePortocol, false);
    user.logOut();
    exitApp();
  };

  // On a first start without a connection there are no texts yet.
  if (!texts.agreement_alert_title) {
    return (
      <Box style={styles.waiting}>
        <ActivityIndicator color="#fff" />
      </Box>
    );
  }
  return (
    <Box role="alertdialog" name={texts.agreement_alert_title} style={styles.box}>
      <Text role="heading" style={styles.title}>
        {texts.agreement_alert_title}
      </Text>
      <Text style={styles.content}>
        <MarkedText
          text={together(
            texts.agreement_alert_content1,
            marked('privacy', texts.agreement_alert_privacy),
            texts.common_and,
            marked('service', texts.agreement_alert_service),
            texts.agreement_alert_content2,
          )}
          marks={{
            privacy: link(privacy, routes.protocolPrivacy, texts.agreement_alert_privacy),
            service: link(service, routes.protocolRuleService, texts.agreement_alert_service),
          }}
        />
      </Text>
      <Button text={texts.common_agree} onPress={agree} />
      <Button kind="quiet" text={texts.common_disagree} onPress={refuse} />
    </Box>
  );
});

const styles = createStyles({
  waiting: { backgroundColor: 'transparent' },
  box: {
    width: 311,
    paddingTop: 28,
    paddingHorizontal: 24,
    paddingBottom: 12,
  },
  title: { ...type.heading, textAlign: 'center' },
  content: { ...type.text, marginTop: 14, marginBottom: 22 },
  link: { color: colors.link },
});
