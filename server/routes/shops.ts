import type { Routes } from '../routes';

export function shopRoutes(_routes: Routes) {}
