import { getSubscribeTemplate } from './user';

interface SubscribeRequest {
  type?: string;
  func?: (answers: Record<string, string>) => void;
}

/** The messenger's notices: which ones the server sends in which scene. */
class SubscribeMessageService {
  /** Absent until the server has answered once. */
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

  /** The messenger asks for leave in its own pages only: here nobody is asked, and `func` hears nothing. */
  requestSubscribeMessage(_scene = 0, _request: SubscribeRequest = {}) {}
}

export const SubscribeMessage = new SubscribeMessageService();
