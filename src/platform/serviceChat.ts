import { hasModule, nativeModule } from './nativeModule';
import { askOutside } from './simulatedDesk';

export interface ChatStart {
  nickname: string;
  domain: string;
  appKey: string;
  appId: string;
  /** Identifies the customer to the chat vendor. */
  sdkToken: string;
  /** First message that the agent sees. */
  sessionFrom?: string;
}

/** Whether the chat is part of the build. Otherwise it opens as a web page. */
export const isChatBuiltIn = () => hasModule('UdeskModule');

export const serviceChat = nativeModule<{ startChat: (start: ChatStart) => void }>('UdeskModule', {
  startChat: ({ nickname, sdkToken, sessionFrom }) =>
    void askOutside(
      `Customer service\n${nickname}`,
      { nickname, sdkToken, sessionFrom },
      { Close: undefined },
    ),
});
