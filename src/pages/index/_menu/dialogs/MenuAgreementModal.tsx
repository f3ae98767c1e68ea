import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { Text, View } from 'react-native';
import { getRegionFromCurrentLanguage } from '#/adapter/languageUtil';
import { Navigator } from '#/adapter/navigate';
import { UiFeedback } from '#/adapter/uiFeedback';
import { getNewestUnSignAgreements, signAgreements } from '#/api/agreement';
import { type Agreement, AgreementType } from '#/api/records/agreement';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { useHiddenTabBar } from '#/framework/shown';
import { createStyles } from '#/framework/units';
import { Box, DialogButtons } from '#/kit/Box';
import { MarkedText } from '#/kit/MarkedText';
import { RoundCheckBox } from '#/kit/RoundCheckBox';
import { textStyles, type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { documentName, marked, together } from '#/lang/phrases';
import { useLang, useStores } from '#/store/context';
import { menuTexts } from '#/texts/menu';

interface Props {
  show?: boolean;
  /** Runs after the server has recorded the consent. */
  sureAction?: () => void;
}

/** The agreements that a member has to accept before ordering. */
export const MenuAgreementModal = observer(({ show = false, sureAction }: Props) => {
  const texts = useLang('index');
  const { about_vy_privacy } = useLang('about_vy');
  const { isOverseasShop } = useStores().shoppingBagStore;
  useHiddenTabBar(show, { animation: false });
  const [isTicked, setIsTicked] = useState(false);
  const [agreements, setAgreements] = useState<Agreement[]>();

  const load = async () => {
    const { code, data } = await getNewestUnSignAgreements(await getRegionFromCurrentLanguage());
    if (code !== 0 || !data) return undefined;
    setAgreements(data);
    return data;
  };
  // Loads only when shown, as most members have nothing to accept.
  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each showing.
  useEffect(() => {
    if (show) void load();
  }, [show]);
  if (!show) return null;

  const fail = () => void UiFeedback.showToast({ title: texts.common_error ?? '' });
  const open = (type: number) => {
    const found = agreements?.find((agreement) => agreement.type === type);
    if (found) Navigator.to(url(routes.serviceProtocol, { path: found.path }));
    else fail();
  };
  const accept = async () => {
    void UiFeedback.showLoading({ title: texts.common_send, mask: true });
    // Without the list there is nothing to sign. All its agreements are signed, as at the login,
    // because the server would ask again for the missing ones.
    const list = agreements ?? (await load());
    const isSigned = !!list && (await signAgreements(list)).code === 0;
    UiFeedback.hideLoading();
    if (!isSigned) return fail();
    sureAction?.();
  };
  const link = (type: number) => ({ style: styles.link, onPress: () => open(type) });
  const [service, privacy] = isOverseasShop
    ? [texts.user_protocol_service, texts.user_protocol_privacy_protection]
    : [texts.common_mini_guide, documentName(about_vy_privacy)];
  const agreement = together(
    isOverseasShop ? '' : texts.common_agree,
    LangStore.template(menuTexts.agreements, {
      service: marked('service', service),
      privacy: marked('privacy', privacy),
    }),
  );
  const consent = LangStore.getTextInfo(agreement, true);
  return (
    <Box name={texts.common_tips}>
      <Text role="heading" style={styles.title}>
        {texts.common_tips}
      </Text>
      <Text style={styles.content}>{texts.user_protocol_content}</Text>
      <View style={styles.row}>
        <RoundCheckBox checked={isTicked} name={consent} onChange={setIsTicked}>
          <Text style={textStyles.text}>
            <MarkedText
              text={agreement}
              marks={{
                service: link(AgreementType.service),
                privacy: link(AgreementType.privacy),
              }}
            />
          </Text>
        </RoundCheckBox>
      </View>
      <DialogButtons
        choices={[{ text: menuTexts.understood, disabled: !isTicked, onPress: accept }]}
      />
    </Box>
  );
});

const styles = createStyles({
  title: { ...type.heading, textAlign: 'center' },
  content: { ...type.text, marginTop: 10, textAlign: 'center' },
  row: { marginTop: 20, flexDirection: 'row', gap: 8 },
  link: { color: colors.link },
});
