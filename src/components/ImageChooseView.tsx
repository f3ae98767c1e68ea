import { observer } from 'mobx-react-lite';
import { useRef, useState } from 'react';
import { ScrollView, Text, View } from 'react-native';
import { getChooseImage } from '#/adapter/chooseImage';
import { waiting } from '#/adapter/feedback';
import { getSrc } from '#/adapter/imageUtil';
import { LogReporter } from '#/adapter/logReporter';
import { requestAlbumPermission, requestCameraPermission } from '#/adapter/permissions';
import { UiFeedback } from '#/adapter/uiFeedback';
import { asksForLogin, noAnswer } from '#/api/client';
import { type UploadedPicture, uploadImg } from '#/api/imageUpload';
import { colors } from '#/config/colors';
import { currentFrame } from '#/framework/frame';
import { createStyles } from '#/framework/units';
import { ActionSheet } from '#/kit/ActionSheet';
import { type } from '#/kit/type';
import { PlainImage } from '#/platform/PlainImage';
import { Tappable } from '#/platform/Tappable';
import { useLang, useStores } from '#/store/context';
import { logInAndGoOn } from './login/askLogin';
import { usePhotosSince } from './usePhotosSince';

interface Props {
  max?: number;
  /** Pictures that the form already has. */
  pictures?: readonly UploadedPicture[];
  /** Gets all uploaded pictures after each change. */
  onImgsChoose?: (pictures: UploadedPicture[]) => void;
  /** Tells whether the pictures that were chosen last are missing, because the upload failed. */
  onMissing?: (isMissing: boolean) => void;
}

interface Tile extends UploadedPicture {
  /** The picture's address on the phone. */
  address: string;
}

const sources = ['album', 'camera'];

interface Uploaded {
  /** Code of the last response. */
  code: number | string;
  tiles?: Tile[];
}

/** Uploads pictures until one fails, or the customer has given up. */
async function upload(addresses: string[], isAwaited: () => boolean): Promise<Uploaded> {
  const tiles: Tile[] = [];
  for (const address of addresses) {
    const { code, data } = await uploadImg(address);
    if (code !== 0 || !data || !isAwaited()) return { code };
    tiles.push({ id: data.id, url: data.url, address });
  }
  return { code: 0, tiles };
}

/** Customers who don't wait for a slow upload go on with their form, as after one that has failed. */
const uploadWaiting = (title: string | undefined, addresses: string[]) =>
  new Promise<Uploaded>((resolve, reject) => {
    let isAwaited = true;
    const onLeave = () => {
      isAwaited = false;
      resolve({ code: noAnswer });
    };
    const answer = upload(addresses, () => isAwaited);
    waiting(title, answer, { keepsPage: true, onLeave }).then(resolve, reject);
  });

/** Lets the customer add pictures to a form, and uploads each as it is chosen. */
export const ImageChooseView = observer((props: Props) => {
  const { max = 3, pictures = [], onImgsChoose, onMissing } = props;
  const { user } = useStores();
  const texts = useLang('common');
  const [tiles, setTiles] = useState<Tile[]>(() =>
    pictures.map((picture) => ({ ...picture, address: picture.url })),
  );
  const [isAsking, setIsAsking] = useState(false);
  const isAdding = useRef(false);
  const fail = (title = '') => {
    setIsAsking(false);
    void UiFeedback.showToast({ title });
  };

  const change = (changed: Tile[]) => {
    setTiles(changed);
    onImgsChoose?.(changed.map(({ id, url }) => ({ id, url })));
  };

  const refuse = (error: unknown) => {
    // Some browsers can't read every file.
    fail(texts.common_upload_fail);
    const method = 'handleActionSheetItemClick';
    void LogReporter.script(error, 'components/img_choose_view/index', { method });
  };

  /** If the session has expired, the customer logs in and the upload goes on. */
  const send = async (addresses: string[]): Promise<void> => {
    const page = currentFrame();
    onMissing?.(true);
    const { code, tiles: added } = await uploadWaiting(texts.common_uploading, addresses);
    if (asksForLogin(code) && currentFrame() === page) {
      return logInAndGoOn(user, () => send(addresses).catch(refuse));
    }
    if (!added) return fail(texts.common_upload_fail);
    onMissing?.(false);
    change([...tiles, ...added]);
  };

  const add = async (source: string) => {
    const album = await requestAlbumPermission();
    const camera = await requestCameraPermission();
    if (!album || !camera) return fail(texts.common_permission_denied);
    const count = max - tiles.length;
    if (count <= 0) return fail(texts.common_max_3_pic);

    const chosen = await getChooseImage({ count, sourceType: [source], sizeType: ['compressed'] });
    setIsAsking(false);
    if (chosen?.tempFilePaths.length) await send(chosen.tempFilePaths);
  };

  usePhotosSince((paths) => void send(paths.slice(0, max - tiles.length)).catch(refuse));

  /** Ignores further taps: the sheet stays open while the phone asks for permissions. */
  const addFrom = async (source: string) => {
    if (isAdding.current) return;
    isAdding.current = true;
    await add(source).catch(refuse);
    isAdding.current = false;
  };

  return (
    <>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        style={styles.strip}
      >
        {tiles.map((tile, index) => (
          <View key={tile.url} style={styles.tile}>
            <PlainImage isPhoto isUrgent style={styles.picture} uri={tile.address} />
            <Tappable
              aria-label={`${texts.common_delete} ${index + 1}`}
              hitSlop={8}
              style={styles.delete}
              onPress={() => change(tiles.filter((other) => other !== tile))}
            >
              <PlainImage
                style={styles.deleteIcon}
                uri={getSrc('/img/common/ic_close_black.png', 32)}
              />
            </Tappable>
          </View>
        ))}
        {tiles.length < max && (
          <Tappable
            aria-label={`${texts.common_add_pic} ${tiles.length}/${max}`}
            style={[styles.picture, styles.add]}
            onPress={() => setIsAsking(true)}
          >
            <PlainImage
              style={styles.camera}
              uri={getSrc('/img/code/evaluation/icon_camera_little.png', 48)}
            />
            <Text style={styles.addText}>
              {tiles.length ? `${tiles.length}/${max}` : texts.common_add_pic}
            </Text>
          </Tappable>
        )}
      </ScrollView>
      <ActionSheet
        visible={isAsking}
        buttons={[texts.common_album ?? '', texts.photograph ?? '']}
        onItemClick={(index) => addFrom(sources[index] as string)}
        onSpaceClick={() => setIsAsking(false)}
        onCancelClick={() => setIsAsking(false)}
      />
    </>
  );
});

const styles = createStyles({
  strip: { minHeight: 72, flexGrow: 0 },
  tile: { width: 80, marginRight: 4 },
  picture: { width: 72, height: 72, borderRadius: 4 },
  delete: { position: 'absolute', top: 0, right: 8 },
  deleteIcon: { width: 20, height: 20 },
  add: {
    width: 'auto',
    minWidth: 72,
    height: 'auto',
    minHeight: 72,
    padding: 4,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    backgroundColor: colors.ground,
  },
  camera: { width: 24, height: 24 },
  addText: { ...type.mark, textAlign: 'center' },
});
