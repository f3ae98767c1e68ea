import type { Routes } from '../routes';

export function agreementRoutes(_routes: Routes) {}
