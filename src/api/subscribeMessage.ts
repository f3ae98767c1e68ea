import { getSubscribeTemplate } from './user';

interface SubscribeRequest {
  type?: string;
  func?: (answers: Record<string, string>) => void;
}

/** Template ids of the messenger's notifications, by scene. */
class SubscribeMessageService {
  /** Undefined until the first successful response. */
  private templates?: Map<number, string[]>;

  constructor() {
    void this.load();
  }

  private async load() {
    const { code, data = [] } = await getSubscribeTemplate();
    if (code === 0) this.templates = new Map(data.map(({ type, value }) => [type, value]));
  }

  async getSubscribeIds(scene: number) {
    if (!this.templates) await this.load();
    const ids = this.templates?.get(scene) ?? [];
    if (!ids.length) void this.load();
    return ids;
  }

  /** Does nothing, because the messenger asks for permission only in its own pages. */
  requestSubscribeMessage(_scene = 0, _request: SubscribeRequest = {}) {}
}

export const SubscribeMessage = new SubscribeMessageService();
