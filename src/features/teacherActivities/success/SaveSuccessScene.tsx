import { track } from '@/common/reports/track';
import { SaveSuccess } from '@/kit/feedback/SaveSuccess';
import type { ScreenNavigator } from '@/kit/navigation';
import { openLink } from '@/kit/openLink';
import { useBackButton } from '@/kit/useBackButton';

interface SaveSuccessSceneProps {
  navigator: ScreenNavigator;
  googleDriveUri: string;
  mainMessage: string;
  /** From 1. */
  currentStep?: number;
  numberOfSteps?: number;
  skipStepperAnimation?: boolean;
}

/** Says that a file is now in the person's Drive. */
export function SaveSuccessScene({ navigator, googleDriveUri, ...message }: SaveSuccessSceneProps) {
  const leave = () => {
    navigator.dismiss();
    return true;
  };
  useBackButton(leave);
  const open = () => {
    void openLink(googleDriveUri);
    track('GoogleDrive - Open Link');
  };
  return <SaveSuccess {...message} onDismiss={leave} onOpenPress={open} />;
}
