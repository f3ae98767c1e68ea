import { useContext, useEffect, useRef } from 'react';
import { type AppEventPayloads, AppEvents } from '#/adapter/appEvents';
import { PlaceContext } from '#/framework/shown';

type Handlers = {
  [Name in keyof AppEventPayloads]?: (...values: AppEventPayloads[Name]) => void;
};

/**
 * Handles events of the menu in view. A group order's menu covers the customer's own, which then
 * ignores them.
 */
export function useMenuEvents(handlers: Handlers) {
  const shown = useContext(PlaceContext)?.shown;
  const latest = useRef(handlers);
  latest.current = handlers;
  useEffect(() => {
    const { events } = AppEvents.getInstance();
    const names = Object.keys(latest.current) as (keyof Handlers)[];
    const subscriptions = names.map((name) =>
      events.on(name, (...values: unknown[]) => {
        const handle = latest.current[name] as ((...given: unknown[]) => void) | undefined;
        if (shown?.value ?? true) handle?.(...values);
      }),
    );
    return () => {
      for (const subscription of subscriptions) subscription.remove();
    };
  }, [shown]);
}
