import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { Text, View } from 'react-native';
import { getRegionFromCurrentLanguage } from '#/adapter/languageUtil';
import { Navigator } from '#/adapter/navigate';
import { findAgreements } from '#/api/agreement';
import { type Agreement, AgreementType } from '#/api/records/agreement';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { createStyles } from '#/framework/units';
import { type } from '#/kit/type';
import { useLang, useStores } from '#/store/context';

/** The agreements that a login accepts. They are signed together with it. */
export const AgreementLine = observer(() => {
  const { user } = useStores();
  const texts = useLang('login');
  const [agreements, setAgreements] = useState<Agreement[]>([]);

  useEffect(() => {
    const load = async () => {
      const found = await findAgreements(await getRegionFromCurrentLanguage());
      if (!found) return;
      user.setAgreements(found);
      setAgreements(found);
    };
    void load();
  }, [user]);

  const link = (type: number, text?: string) => {
    const found = agreements.find((agreement) => agreement.type === type);
    if (!found) return null;
    const open = () => Navigator.to(url(routes.serviceProtocol, { path: found.path }));
    return (
      <Text role="link" style={[styles.text, styles.link]} onPress={open}>
        {text}
      </Text>
    );
  };

  return (
    <View>
      <Text style={styles.text}>{texts.login_modal_onclick_tip}</Text>
      <View style={styles.links}>
        {link(AgreementType.privacy, texts.user_privacy_agreement)}
        {link(AgreementType.service, texts.mini_program_service_guide)}
      </View>
    </View>
  );
});

const styles = createStyles({
  text: { ...type.note, textAlign: 'center' },
  links: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', columnGap: 8 },
  link: { color: colors.link },
});
