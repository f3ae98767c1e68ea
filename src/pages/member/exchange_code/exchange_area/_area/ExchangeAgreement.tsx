import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { Text, View } from 'react-native';
import { tell } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { createStyles } from '#/framework/units';
import { MarkedText } from '#/kit/MarkedText';
import { RoundCheckBox } from '#/kit/RoundCheckBox';
import { useLang, useStores } from '#/store/context';
import { findCharter } from './charter';

interface Props {
  isMembership: boolean;
  hasAgreed: boolean;
  onAgree: (hasAgreed: boolean) => void;
}

/** What holds for a membership, or for gift cards. */
export const ExchangeAgreement = observer(({ isMembership, hasAgreed, onAgree }: Props) => {
  const { user } = useStores();
  const { nebbix_agree, nebbix_agreement } = useLang('member');
  const texts = useLang('vopp');
  const title = isMembership ? nebbix_agreement : texts.vopp_card_agreement_zhangcheng;
  const [charter, setCharter] = useState<string>();

  useEffect(() => {
    if (!isMembership) void findCharter().then(setCharter);
  }, [isMembership]);

  const read = async () => {
    if (isMembership) return Navigator.to(routes.protocolOpenNebbix);
    // The first answer may have been lost.
    const path = charter ?? (await findCharter());
    if (!path) return tell(texts.vopp_card_no_charter);
    const address = url(routes.serviceProtocol, { path, title });
    void user.checkLoginPipeline({ loginCallBack: () => Navigator.to(address) });
  };
  const link = { style: styles.link, onPress: () => void read() };
  return (
    <View style={styles.line}>
      <RoundCheckBox checked={hasAgreed} name={title} onChange={onAgree} />
      <Text style={styles.text}>
        <MarkedText
          text={isMembership ? nebbix_agree : texts.vopp_card_exchange_agree}
          marks={{ link, charter: link }}
        />
      </Text>
    </View>
  );
});

const styles = createStyles({
  line: { flexDirection: 'row', alignItems: 'center', gap: 8, marginTop: 20 },
  text: { flex: 1, fontSize: 13, lineHeight: 18, color: colors.quiet },
  link: { color: colors.link },
});
