import type { Agreement } from '../../src/api/records/agreement';
import type { Customer } from './customers';

/** What each customer agreed to with their latest login. */
export const signatures = new WeakMap<Customer, Agreement[]>();
