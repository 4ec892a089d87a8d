import { type ComponentType, useEffect, useEffectEvent } from 'react';

interface AutoDismiss {
  /** In ms, from the moment when the notice first shows. */
  timeToDismiss?: number;
  onDismissWithTimeout(): void;
}

/** For notices that leave by themselves. */
export function withAutoDismiss<Props extends object>(Component: ComponentType<Props>) {
  return function WithAutoDismiss({ timeToDismiss = 3000, onDismissWithTimeout, ...rest }: Props & AutoDismiss) {
    const dismiss = useEffectEvent(onDismissWithTimeout);
    const getTime = useEffectEvent(() => timeToDismiss);
    useEffect(() => {
      const timer = setTimeout(() => dismiss(), getTime());
      return () => clearTimeout(timer);
    }, []);
    return <Component {...(rest as unknown as Props)} />;
  };
}
