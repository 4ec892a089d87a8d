import { AccessibilityInfo } from 'react-native';
import { Platform } from './Platform';

/** Has VoiceOver read a text aloud, after what it is just saying. It ignores live regions, which speak on Android. */
export function speak(text: string): void {
  if (Platform.OS === 'ios') AccessibilityInfo.announceForAccessibilityWithOptions(text, { queue: true });
}
