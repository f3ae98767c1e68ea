import { nativeModule } from './nativeModule';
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

export const serviceChat = nativeModule<{ startChat: (start: ChatStart) => void }>('UdeskModule', {
  startChat: ({ nickname, sdkToken, sessionFrom }) =>
    void askOutside(
      `Customer service\n${nickname}`,
      { nickname, sdkToken, sessionFrom },
      { Close: undefined },
    ),
});
