import { act, type screen } from '@testing-library/react-native';

type Element = ReturnType<typeof screen.getByText>;

/** Drags a finger from the element at an even speed. The element or ancestor that claims the gesture receives it. */
export function drag(element: Element, dx: number, dy = 0, milliseconds = 80) {
  const steps = 8;
  const eventAt = (step: number) => {
    const at = (index: number) => ({
      PageX: (dx * index) / steps,
      PageY: (dy * index) / steps,
      TimeStamp: 1 + index,
    });
    const touch = {
      touchActive: true,
      ...named('start', at(0)),
      ...named('previous', at(step - 1)),
      ...named('current', at(step)),
    };
    return {
      nativeEvent: { touches: [touch] },
      touchHistory: {
        touchBank: [touch],
        numberActiveTouches: 1,
        indexOfSingleActiveTouch: 0,
        mostRecentTimeStamp: 1 + step,
      },
    };
  };

  const around: Element[] = [];
  for (let node: Element | null = element; node; node = node.parent) {
    if (typeof node.type === 'string' && node.props.onMoveShouldSetResponder) around.push(node);
  }
  for (const node of around) node.props.onStartShouldSetResponderCapture(eventAt(0));
  let responder: Element | undefined;
  for (let step = 1; step <= steps; step += 1) {
    act(() => {
      jest.advanceTimersByTime(milliseconds / steps);
      const event = eventAt(step);
      const asked = around.slice(responder ? around.indexOf(responder) + 1 : 0);
      for (const node of asked) node.props.onMoveShouldSetResponderCapture(event);
      const wanting = asked.find((node) => node.props.onMoveShouldSetResponder(event));
      // Phones grant the drag first, and then learn that the one who has the finger keeps it.
      wanting?.props.onResponderGrant(event);
      responder ??= wanting;
      responder?.props.onResponderMove(event);
    });
  }
  act(() => responder?.props.onResponderRelease(eventAt(steps)));
  return responder !== undefined;
}

const named = (name: string, values: Record<string, number>) =>
  Object.fromEntries(Object.entries(values).map(([key, value]) => [name + key, value]));
