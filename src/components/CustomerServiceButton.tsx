import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { CustomerServiceChat } from '#/adapter/customerServiceChat';
import { LocationAdapter } from '#/adapter/location';
import { LogReporter } from '#/adapter/logReporter';
import { UiFeedback } from '#/adapter/uiFeedback';
import { usePageShow } from '#/framework/shown';
import { outOfSight } from '#/platform/drag';
import { Tappable } from '#/platform/Tappable';
import { useLang, useStores } from '#/store/context';
import { commonTexts } from '#/texts/common';

interface Props {
  /** The visible entry. Taps and screen readers reach the transparent button over it. */
  children?: ReactNode;
  zIndex?: number;
  /** The subject of the conversation, for the customer-service staff. */
  sessionFrom?: string;
  /** Runs after the chat has opened. */
  onCallBack?: () => void;
}

/** Opens the customer-service chat, which exists in mainland China only. */
export const CustomerServiceButton = observer((props: Props) => {
  const { children, zIndex = 1, sessionFrom, onCallBack } = props;
  const { user } = useStores();
  const texts = useLang('common');

  usePageShow(() => void user.identify());

  const contact = async () => {
    try {
      if ((await LocationAdapter.getRegion()) !== 'CN') {
        UiFeedback.showModal({
          content: texts.service_us_not_support,
          confirmText: texts.common_confirm,
        });
        return;
      }
      const { id, name } = user.userInfo;
      CustomerServiceChat.startChat(String(id), name, sessionFrom);
      onCallBack?.();
    } catch (error) {
      const location = 'src/components/service_content/index#handleRnToContact';
      void LogReporter.script(error, location);
    }
  };

  return (
    <View style={{ zIndex }}>
      <View {...outOfSight(true)}>{children}</View>
      <Tappable aria-label={commonTexts.customerService} style={styles.taps} onPress={contact} />
    </View>
  );
});

const styles = StyleSheet.create({
  taps: StyleSheet.absoluteFill,
});
