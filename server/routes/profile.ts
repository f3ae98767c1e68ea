import type { Routes } from '../routes';

export function profileRoutes(_routes: Routes) {}
