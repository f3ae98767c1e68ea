import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { CustomerServiceChat } from '#/adapter/customerServiceChat';
import { tell, waiting } from '#/adapter/feedback';
import { LocationAdapter } from '#/adapter/location';
import { LogReporter } from '#/adapter/logReporter';
import { UiFeedback } from '#/adapter/uiFeedback';
import type { UserInfo } from '#/api/records/member';
import { usePageShow } from '#/framework/shown';
import { keyInView } from '#/framework/stack';
import { outOfSight } from '#/platform/drag';
import { isChatBuiltIn } from '#/platform/serviceChat';
import { Tappable } from '#/platform/Tappable';
import { useLang, useStores } from '#/store/context';
import { commonTexts } from '#/texts/common';

export interface ServiceProps {
  /** The visible entry. Taps and screen readers reach the transparent button over it. */
  children?: ReactNode;
  zIndex?: number;
  /** The subject of the conversation, for the customer-service staff. */
  sessionFrom?: (customer: UserInfo) => string;
  /** Runs after the chat has opened. */
  onCallBack?: () => void;
}

/** Opens the customer-service chat, which exists in mainland China only. */
export const CustomerServiceButton = observer((props: ServiceProps) => {
  const { children, zIndex = 1, sessionFrom, onCallBack } = props;
  const { user } = useStores();
  const texts = useLang('common');

  usePageShow(() => void user.identify());

  /** The vendor would show everybody without an id the same conversation. */
  const hasId = async () => {
    if (!isChatBuiltIn() || user.userInfo.id) return true;
    const page = keyInView();
    const { id } = await waiting(texts.common_loading, user.identify());
    if (keyInView() !== page) return false;
    if (user.isMember && !id) tell(texts.common_network_error);
    else if (!id) void user.checkLoginPipeline({ isCheckApi: false, loginCallBack: contact });
    return !!id;
  };

  const contact = async () => {
    try {
      if ((await LocationAdapter.getRegion()) !== 'CN') {
        UiFeedback.showModal({
          content: texts.service_us_not_support,
          confirmText: texts.common_confirm,
        });
        return;
      }
      if (!(await hasId())) return;
      const { id, name } = user.userInfo;
      CustomerServiceChat.startChat(String(id), name, sessionFrom?.(user.userInfo));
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
