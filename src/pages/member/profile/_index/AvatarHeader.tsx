import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { View } from 'react-native';
import { TokenStore } from '#/adapter/getToken';
import { LogReporter } from '#/adapter/logReporter';
import { UiFeedback } from '#/adapter/uiFeedback';
import type { ApiResponse } from '#/api/client';
import { usePhotosSince } from '#/components/usePhotosSince';
import { AppConfig } from '#/config/appConfig';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { Tappable } from '#/platform/Tappable';
import { uploadFile } from '#/platform/upload';
import { useLang, useStores } from '#/store/context';
import { memberTexts } from '#/texts/member';
import { PhotoSourceSheet } from './PhotoSourceSheet';

/** Returns the address of the new avatar. */
const uploadAvatar = (filePath: string, token: string | null) =>
  uploadFile<ApiResponse<string>>({
    url: `${AppConfig.hosts.api}/service-member/vip/user/app/update/profile-picture`,
    filePath,
    name: 'file',
    header: { Authorization: `Bearer ${token}` },
  });

/** A new avatar is saved at once, without the save button. */
export const AvatarHeader = observer(() => {
  const { user } = useStores();
  const texts = useLang('profile');
  const [isAsking, setIsAsking] = useState(false);

  const change = async (path: string) => {
    const { token } = await TokenStore.getToken();
    const { code, data } = await uploadAvatar(path, token);
    // Another customer has logged in since.
    if (token !== user.tokenObj.token) return;
    const isChanged = code === 0 && !!data;
    if (isChanged) user.updateUser({ avatar_url: data });
    void UiFeedback.showToast({
      title: (isChanged ? texts.common_success : texts.common_fail) ?? '',
    });
  };

  const save = (path = '') =>
    void change(path).catch((error) => LogReporter.script(error, 'pages/member/profile/index'));
  usePhotosSince(([path]) => save(path));

  return (
    <View style={styles.header}>
      <Tappable aria-label={memberTexts.avatar} onPress={() => setIsAsking(true)}>
        <Icon src={user.avatar || '/img/common/icon_avatar_default.png'} style={styles.avatar} />
        <View style={styles.badge}>
          <Icon src="/img/code/evaluation/icon_camera_little.png" style={styles.camera} />
        </View>
      </Tappable>
      <PhotoSourceSheet visible={isAsking} onClose={() => setIsAsking(false)} getImg={save} />
    </View>
  );
});

const styles = createStyles({
  header: { alignItems: 'center', paddingVertical: 28 },
  avatar: {
    width: 88,
    height: 88,
    borderWidth: 3,
    borderColor: '#fff',
    borderRadius: 44,
    backgroundColor: '#fff',
  },
  badge: {
    position: 'absolute',
    right: -2,
    bottom: -2,
    width: 30,
    height: 30,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 15,
    backgroundColor: '#fff',
  },
  camera: { width: 18, height: 18 },
});
