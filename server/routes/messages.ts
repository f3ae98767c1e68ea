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

export default function messageRoutes(routes: Routes) {
  routes.get<typeof getMessageListJava>(path, ({ world, customer, query, say, localTime }) => {
    const { records, ...place } = pageOf(world.messages.of(customer), query.current, query.size);
    return {
      ...place,
      records: records.map(({ id, title, content, sentAt, read, pathGo }) => ({
        id,
        title: say(title),
        content: say(content),
        createdAt: localTime(sentAt).slice(0, -3),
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
