import { when } from 'mobx';
import { observer } from 'mobx-react-lite';
import { useEffect, useRef, useState } from 'react';
import { ActivityIndicator, Text } from 'react-native';
import { consent } from '#/adapter/consent';
import { getRegionFromCurrentLanguage } from '#/adapter/languageUtil';
import { exitApp } from '#/adapter/nativeUtil';
import { UiFeedback } from '#/adapter/uiFeedback';
import { getAgreements } from '#/api/agreement';
import { AgreementType } from '#/api/records/agreement';
import { shortPatience } from '#/api/transport';
import { colors } from '#/config/colors';
import { platformName } from '#/config/platformName';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { currentFrame } from '#/framework/frame';
import { useReconnect } from '#/framework/shown';
import { closingOf, keyInView, navigateTo } from '#/framework/stack';
import { createStyles } from '#/framework/units';
import { AlertText } from '#/kit/AlertText';
import { Answer } from '#/kit/Answer';
import { Box } from '#/kit/Box';
import { Button } from '#/kit/Button';
import { MarkedText } from '#/kit/MarkedText';
import { type } from '#/kit/type';
import { marked, together } from '#/lang/phrases';
import { AboveAll } from '#/platform/overlay';
import { useLang, useStores } from '#/store/context';
import { protocolTexts } from '#/texts/protocol';

const askForAgreements = async () => getAgreements(await getRegionFromCurrentLanguage());

/** Asks new customers to accept the agreements before they use the app, wherever a link has led them. */
export const AgreementModal = observer(() => {
  const { user } = useStores();
  const texts = useLang('agreement_alert');
  const [isReading, setIsReading] = useState(false);
  const [hasRefused, setHasRefused] = useState(false);
  const frame = currentFrame();
  useEffect(() => frame?.hideTabBar(false), [frame]);
  const [agreements] = useState(() => new Answer(askForAgreements));
  const load = () => void agreements.load();
  // biome-ignore lint/correctness/useExhaustiveDependencies: once.
  useEffect(load, []);
  // iPhones sold in mainland China refuse all calls until their owner has allowed them.
  useReconnect(load, agreements.hasFailed);
  useEffect(() => UiFeedback.hideToast, []);
  const taps = useRef(0);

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

  /** Opens an agreement of the server, or the app's own page if the server has none. */
  const open = async (type: number, ownPage: string, title?: string) => {
    taps.current += 1;
    const tap = taps.current;
    if (!agreements.data) {
      const message = texts.common_loading ?? '';
      void UiFeedback.showToast({ title: message, icon: 'loading', duration: shortPatience });
      if (!agreements.isLoading) load();
      await when(() => !agreements.isLoading);
      // The customer has tapped again, or uses the app by now.
      if (tap !== taps.current || consent.isGiven) return;
      UiFeedback.hideToast();
    }
    const { data, reason = '' } = agreements;
    if (!data) return UiFeedback.showToast({ title: reason });
    const found = data.find((agreement) => agreement.type === type);
    await read(found ? url(routes.serviceProtocol, { path: found.path, title }) : ownPage);
  };
  const link = (...agreement: Parameters<typeof open>) => ({
    style: styles.link,
    onPress: () => void open(...agreement),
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
            <AlertText style={styles.note}>{protocolTexts.closeApp}</AlertText>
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
