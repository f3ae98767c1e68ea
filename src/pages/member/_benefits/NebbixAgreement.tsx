import { observer } from 'mobx-react-lite';
import { tell, waiting } from '#/adapter/feedback';
import { getRegionFromCurrentLanguage } from '#/adapter/languageUtil';
import { Navigator } from '#/adapter/navigate';
import { findAgreements } from '#/api/agreement';
import { AgreementType } from '#/api/records/agreement';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { currentFrame } from '#/framework/frame';
import { AgreementTick } from '#/kit/AgreementTick';
import { useLang, useStores } from '#/store/context';
import { memberTexts } from '#/texts/member';

interface Props {
  /** Sentence around the name of the agreement. */
  text?: string;
  hasAgreed: boolean;
  onAgree: (hasAgreed: boolean) => void;
}

/** Checkbox for the terms of the paid membership. */
export const NebbixAgreement = observer(({ text, ...props }: Props) => {
  const { star_level } = useStores().user.userInfo;
  const texts = useLang('member');

  const find = async () => {
    const wanted = star_level ? AgreementType.membership : AgreementType.oldMembership;
    const agreements = await findAgreements(await getRegionFromCurrentLanguage());
    return agreements?.find(({ type }) => type === wanted)?.path;
  };
  const read = async () => {
    const page = currentFrame();
    const path = await waiting(texts.common_loading, find());
    if (currentFrame() !== page) return;
    if (!path) return tell(texts.common_reload_failed);
    Navigator.to(url(routes.serviceProtocol, { path, title: memberTexts.nebbixAgreement }));
  };
  return (
    <AgreementTick
      {...props}
      text={text ?? memberTexts.nebbixAgree}
      name={memberTexts.nebbixAgreement}
      onRead={read}
    />
  );
});
