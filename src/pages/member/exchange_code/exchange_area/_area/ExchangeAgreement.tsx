import { observer } from 'mobx-react-lite';
import { Navigator } from '#/adapter/navigate';
import { routes } from '#/config/routes';
import { AgreementTick } from '#/kit/AgreementTick';
import { memberTexts } from '#/texts/member';

interface Props {
  hasAgreed: boolean;
  onAgree: (hasAgreed: boolean) => void;
}

/** Checkbox for the terms of the paid membership. */
export const ExchangeAgreement = observer((props: Props) => {
  const read = async () => Navigator.to(routes.protocolOpenNebbix);
  return (
    <AgreementTick
      {...props}
      text={memberTexts.nebbixAgree}
      name={memberTexts.nebbixAgreement}
      onRead={read}
    />
  );
});
