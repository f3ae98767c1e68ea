import { AppConfig } from '#/config/appConfig';
import { serviceChat } from '#/platform/serviceChat';

export const CustomerServiceChat = {
  startChat: (userId: string, name: string, sessionFrom?: string) =>
    serviceChat.startChat({
      nickname: name,
      ...AppConfig.UdeskAppConf,
      sdkToken: userId,
      ...(sessionFrom && { sessionFrom }),
    }),
};
