import type { ImageRequireSource } from 'react-native';
import connectionError from '@/img/connectionError.png';
import otherDevice from '@/img/ExamOpenInAnotherDeviceIllustration.png';
import mismatchedAnswers from '@/img/error.png';
import offline from '@/img/offline.png';

/** What dialogs and pages show when an exam can't go on. */
export const ASSETS = {
  changedevice: otherDevice,
  deviceConflict: otherDevice,
  connectionError,
  mismatchedAnswers,
  offline,
} satisfies Record<string, ImageRequireSource>;
