import type { fetchAppVersion } from '#/api/appVersion';
import type { postTrajectory } from '#/api/trajectory';
import type { Routes } from '../routes';

export default function appRoutes(routes: Routes) {
  routes.openGet<typeof fetchAppVersion>(
    '/api/service-common/openapi/app/version',
    ({ world }) => world.appVersion,
  );

  routes.openPost<typeof postTrajectory>('/data/', ({ world, body }) => {
    world.trajectories.push(body);
    return null;
  });

  routes.control('/app-version', ({ world, body }) => {
    world.appVersion = body;
  });
}
