import { AccessibilityInfo } from 'react-native';
import { Platform } from './Platform';

/** Tells users of VoiceOver, which knows no live regions, once it has said what it is saying. */
export function speak(text: string): void {
  if (Platform.OS === 'ios') AccessibilityInfo.announceForAccessibilityWithOptions(text, { queue: true });
}
