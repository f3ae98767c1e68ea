import { observer } from 'mobx-react-lite';
import { StyleSheet, Text, View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { colors } from '#/config/colors';
import {
  backIcons,
  backPlace,
  barTitle,
  barTitleGrowth,
  useBarPlace,
} from '#/framework/NavigationBar';
import { Icon } from '#/kit/Icon';
import { Tappable } from '#/platform/Tappable';
import { commonTexts } from '#/texts/common';
import { type ShareData, SharePlatform } from './ShareModal';
import { ShareSheetButton } from './ShareSheetButton';

interface Props {
  title?: string;
  hasBack?: boolean;
  /** Replaces the default way back. */
  goBackCallBack?: () => void;
  hasShare?: boolean;
  rnShareData?: ShareData;
}

const friend = [SharePlatform.friend];

/** A white header that reaches up under the status bar, for pages without the standard one. */
export const StatusBarHeader = observer((props: Props) => {
  const { title = '', hasBack = false, goBackCallBack, hasShare = false, rnShareData } = props;
  return (
    <View style={[styles.header, useBarPlace()]}>
      <View style={styles.side}>
        {hasBack ? (
          <Tappable
            aria-label={commonTexts.back}
            hitSlop={12}
            onPress={goBackCallBack ?? (() => Navigator.back())}
          >
            <Icon src={backIcons.black} style={backPlace} />
          </Tappable>
        ) : null}
      </View>
      <Text
        role="heading"
        numberOfLines={1}
        maxFontSizeMultiplier={barTitleGrowth}
        style={styles.title}
      >
        {title}
      </Text>
      <View style={[styles.side, styles.right]}>
        {hasShare ? (
          <ShareSheetButton channel={friend} shareData={rnShareData ?? {}}>
            <Icon src="/img/common/nav_icon_share.png" style={styles.share} />
          </ShareSheetButton>
        ) : null}
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    backgroundColor: '#fff',
  },
  // A long title leaves room for the buttons.
  side: { flex: 1, minWidth: 46, alignItems: 'flex-start' },
  right: { alignItems: 'flex-end' },
  title: { ...barTitle, flexShrink: 1, color: colors.ink },
  share: { width: 22, height: 22, marginRight: 16 },
});
