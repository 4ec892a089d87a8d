import { MobileAccessBlocker } from '@/kit/feedback/MobileAccessBlocker';
import type { ScreenNavigator } from '@/kit/navigation';
import type { PortfolioPost } from '@/model/records/materials';
import type { Member } from '@/model/records/people';

type PortfolioPostCreationAndEditionSceneProps = { navigator: ScreenNavigator } & (
  | { isCreationMode: true; selectedStudent?: Member }
  | { accessedFrom: string; editingPortfolioPost: PortfolioPost; studentMembershipId: string }
);

/** Only says that teachers write and change posts on a computer. */
export const PortfolioPostCreationAndEditionScene = ({ navigator }: PortfolioPostCreationAndEditionSceneProps) => (
  <MobileAccessBlocker
    exitButtonLabel="Voltar"
    featureDescriptionText="publicar no portfólio"
    handleExitButtonPress={() => navigator.pop()}
  />
);
