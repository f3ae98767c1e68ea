import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { tell, waiting } from '#/adapter/feedback';
import { getRegionFromCurrentLanguage } from '#/adapter/languageUtil';
import { Navigator } from '#/adapter/navigate';
import { findAgreements } from '#/api/agreement';
import { AgreementType } from '#/api/records/agreement';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { createStyles } from '#/framework/units';
import { MarkedText } from '#/kit/MarkedText';
import { RoundCheckBox } from '#/kit/RoundCheckBox';
import { useLang, useStores } from '#/store/context';

interface Props {
  hasAgreed: boolean;
  onAgree: (hasAgreed: boolean) => void;
}

/** What paid members agree to. */
export const NebbixAgreement = observer(({ hasAgreed, onAgree }: Props) => {
  const { star_level } = useStores().user.userInfo;
  const texts = useLang('member');

  const find = async () => {
    const wanted = star_level ? AgreementType.membership : AgreementType.oldMembership;
    const agreements = await findAgreements(await getRegionFromCurrentLanguage());
    return agreements?.find(({ type }) => type === wanted)?.path;
  };
  const read = async () => {
    const path = await waiting(texts.common_loading, find());
    if (!path) return tell(texts.common_reload_failed);
    Navigator.to(url(routes.serviceProtocol, { path, title: texts.nebbix_agreement }));
  };
  return (
    <View style={styles.line}>
      <RoundCheckBox checked={hasAgreed} name={texts.nebbix_agreement} onChange={onAgree} />
      <Text style={styles.text}>
        <MarkedText
          text={texts.nebbix_agree}
          marks={{ link: { style: styles.link, onPress: () => void read() } }}
        />
      </Text>
    </View>
  );
});

const styles = createStyles({
  line: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingTop: 10 },
  text: { flex: 1, fontSize: 12, lineHeight: 17, color: colors.quiet },
  link: { color: colors.link },
});
