import { observer } from 'mobx-react-lite';
import { getChooseImage } from '#/adapter/chooseImage';
import { requestCameraPermission } from '#/adapter/permissions';
import { UiFeedback } from '#/adapter/uiFeedback';
import { ActionSheet } from '#/kit/ActionSheet';
import { useLang } from '#/store/context';

const sources = ['album', 'camera'];

interface Props {
  visible: boolean;
  onClose: () => void;
  /** Called with the photo's path on the phone. */
  getImg: (path: string) => void;
}

export const PhotoSourceSheet = observer(({ visible, onClose, getImg }: Props) => {
  const texts = useLang('common');

  const choose = async (source = '') => {
    if (source === 'camera' && !(await requestCameraPermission())) {
      onClose();
      return UiFeedback.showToast({ title: texts.common_permission_denied ?? '' });
    }
    const chosen = await getChooseImage({
      count: 1,
      sizeType: ['compressed'],
      sourceType: [source],
    });
    onClose();
    const [path] = chosen?.tempFilePaths ?? [];
    if (path) getImg(path);
  };

  return (
    <ActionSheet
      visible={visible}
      buttons={[texts.choose_from_album ?? '', texts.photograph ?? '']}
      onItemClick={(index) => void choose(sources[index])}
      onSpaceClick={onClose}
      onCancelClick={onClose}
    />
  );
});
