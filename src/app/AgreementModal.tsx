import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { ActivityIndicator, Text } from 'react-native';
import { consent } from '#/adapter/consent';
import { getRegionFromCurrentLanguage } from '#/adapter/languageUtil';
import { exitApp } from '#/adapter/nativeUtil';
import { findAgreements } from '#/api/agreement';
import { type Agreement, AgreementType } from '#/api/records/agreement';
import { colors } from '#/config/colors';
import { platformName } from '#/config/platformName';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { currentFrame } from '#/framework/frame';
import { closingOf, keyInView, navigateTo } from '#/framework/stack';
import { createStyles } from '#/framework/units';
import { Box } from '#/kit/Box';
import { Button } from '#/kit/Button';
import { MarkedText } from '#/kit/MarkedText';
import { type } from '#/kit/type';
import { marked, together } from '#/lang/phrases';
import { AboveAll } from '#/platform/overlay';
import { useLang, useStores } from '#/store/context';
import { protocolTexts } from '#/texts/protocol';

const loadAgreements = async () =>
  (await findAgreements(await getRegionFromCurrentLanguage())) ?? [];

/** Asks new customers to accept the agreements before they use the app, wherever a link has led them. */
export const AgreementModal = observer(() => {
  const { user } = useStores();
  const texts = useLang('agreement_alert');
  const [isReading, setIsReading] = useState(false);
  const [hasRefused, setHasRefused] = useState(false);
  const frame = currentFrame();
  useEffect(() => frame?.hideTabBar(false), [frame]);
  const [agreements, setAgreements] = useState<Agreement[]>([]);
  useEffect(() => void loadAgreements().then(setAgreements), []);

  /** Makes way for a page until it's closed again. */
  const read = async (page: string) => {
    setIsReading(true);
    try {
      await navigateTo(page);
      await closingOf(keyInView());
    } finally {
      setIsReading(false);
    }
  };

  /** Links to an agreement of the server, or to the app's own page if the server has none. */
  const link = (type: number, ownPage: string, title?: string) => ({
    style: styles.link,
    onPress: async () => {
      // iPhones sold in mainland China refuse all calls until their owner has allowed them.
      const all = agreements.length ? agreements : await loadAgreements();
      const found = all.find((agreement) => agreement.type === type);
      void read(found ? url(routes.serviceProtocol, { path: found.path, title }) : ownPage);
    },
  });
  const { privacy, service } = AgreementType;

  const refuse = () => {
    consent.decide(false);
    user.logOut();
    exitApp();
    setHasRefused(true);
  };

  return (
    <AboveAll isShown={!isReading}>
      {texts.agreement_alert_title ? (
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
          <Button text={texts.common_agree} onPress={() => consent.decide(true)} />
          <Button kind="quiet" text={texts.common_disagree} onPress={refuse} />
          {/* iPhones don't let apps close themselves. */}
          {hasRefused && platformName() === 'ios' && (
            <Text role="alert" style={styles.note}>
              {protocolTexts.closeApp}
            </Text>
          )}
        </Box>
      ) : (
        // On a first start without a connection there are no texts yet.
        <Box style={styles.waiting}>
          <ActivityIndicator color="#fff" />
        </Box>
      )}
    </AboveAll>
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
  note: { ...type.note, textAlign: 'center', paddingBottom: 8 },
});
