import type {
  deleteMessageJava,
  getMessageListJava,
  getMessageUnreadNumJava,
  messageReadAllJava,
  messageReadItemJava,
} from '#/api/member';
import { pageOf } from '../paging';
import type { Routes } from '../routes';

const path = '/api/service-member/vip/message';

/** "2026-12-22 10:05", in the time of the chain's home. */
const timeText = (time: number) =>
  new Date(time + 8 * 3_600_000).toISOString().slice(0, 16).replace('T', ' ');

export default function messageRoutes(routes: Routes) {
  routes.get<typeof getMessageListJava>(path, ({ world, customer, query, say }) => {
    const { records, ...place } = pageOf(world.messages.of(customer), query.current, query.size);
    return {
      ...place,
      records: records.map(({ id, title, content, sentAt, read, pathGo }) => ({
        id,
        title: say(title),
        content: say(content),
        createdAt: timeText(sentAt),
        tab: read ? 1 : 0,
        pathGo,
      })),
    };
  });

  routes.get<typeof getMessageUnreadNumJava>(
    `${path}/unread-number`,
    ({ world, customer }) => world.messages.of(customer).filter(({ read }) => !read).length,
  );

  routes.post<typeof messageReadAllJava>(path, ({ world, customer }) => {
    for (const message of world.messages.of(customer)) message.read = true;
    return null;
  });

  routes.post<typeof messageReadItemJava>(`${path}/tab-fade/:id`, ({ world, customer, params }) => {
    const message = world.messages.of(customer).find(({ id }) => id === Number(params.id));
    if (message) message.read = true;
    return null;
  });

  routes.post<typeof deleteMessageJava>(`${path}/:id`, ({ world, customer, params }) => {
    world.messages.remove(customer, Number(params.id));
    return null;
  });
}
