import { Children, type ReactNode, useEffect } from 'react';
import { Text, type TextProps } from 'react-native';
import { speak } from '@/platform/speak';

/** For a live region: screen readers tell of it when it comes or changes. */
export function useSpoken(text: string) {
  useEffect(() => {
    if (text) speak(text);
  }, [text]);
}

const textOf = (children: ReactNode) =>
  Children.toArray(children)
    .filter((child) => typeof child === 'string')
    .join('')
    .trim();

/** A text that screen readers tell when it comes or changes. */
export function LiveText(props: TextProps) {
  useSpoken(textOf(props.children));
  return <Text accessibilityLiveRegion="polite" {...props} />;
}
