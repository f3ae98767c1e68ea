import type { Routes } from '../routes';

export function menuRoutes(_routes: Routes) {}
