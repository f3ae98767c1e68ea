import { hasModule, nativeModule } from './nativeModule';
import { askOutside } from './simulatedDesk';

export interface ChatStart {
  nickname: string;
  domain: string;
  appKey: string;
  appId: string;
  /** One customer of the chat vendor per token. */
  sdkToken: string;
  /** What whoever answers reads first. */
  sessionFrom?: string;
}

/** Without the vendor's module the chat is a web page. */
export const isChatBuiltIn = () => hasModule('UdeskModule');

export const serviceChat = nativeModule<{ startChat: (start: ChatStart) => void }>('UdeskModule', {
  startChat: ({ nickname, sdkToken, sessionFrom }) =>
    void askOutside(
      `Customer service\n${nickname}`,
      { nickname, sdkToken, sessionFrom },
      { Close: undefined },
    ),
});
