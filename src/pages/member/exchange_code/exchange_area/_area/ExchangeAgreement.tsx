import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { tell } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { AgreementTick } from '#/kit/AgreementTick';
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
  return (
    <AgreementTick
      text={isMembership ? nebbix_agree : texts.vopp_card_exchange_agree}
      name={title}
      hasAgreed={hasAgreed}
      onAgree={onAgree}
      onRead={read}
    />
  );
});
