import { nativeModule } from './nativeModule';
import { tellOutside } from './simulatedDesk';

type Variables = Record<string, unknown>;

/** Functions of the analytics vendor's SDK that the app uses. */
export interface AnalyticsSdk {
  track: (name: string, attributes: Variables) => void;
  trackWithNumber: (name: string, number: number, attributes: Variables) => void;
  setEvar: (variables: Variables) => void;
  setUserId: (id: string) => void;
  clearUserId: () => void;
  setVisitor: (variables: Variables) => void;
  setPageVariable: (variables: Variables) => void;
}

export const analyticsSdk = nativeModule<AnalyticsSdk>('GrowingIO', {
  track: (name, attributes) => tellOutside(`Tracked ${name}`, attributes),
  trackWithNumber: (name, number, attributes) =>
    tellOutside(`Tracked ${name}`, { ...attributes, number }),
  setEvar: () => {},
  setUserId: () => {},
  clearUserId: () => {},
  setVisitor: () => {},
  setPageVariable: () => {},
});
