import type { ComponentProps } from 'react';
import { Button } from './Button';
import { useRetry } from './useRetry';

interface Props extends Pick<ComponentProps<typeof Button>, 'text' | 'style'> {
  retry: () => unknown;
  /** False while the first request is still running, or if the customer has to log in. */
  hasFailed?: boolean;
}

/** Loads something again, but not more often than a busy server can bear. */
export const RetryButton = ({ text, style, retry, hasFailed }: Props) => (
  <Button
    kind="second"
    size="medium"
    text={text}
    // The label marks it as the same button to `useSeenTaps` when it is mounted again.
    aria-label={text}
    style={style}
    {...useRetry(retry, hasFailed)}
  />
);
