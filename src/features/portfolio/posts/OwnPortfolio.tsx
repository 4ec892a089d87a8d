import { useAppSelector } from '@/store/hooks';
import type { BodyProps } from '@/ui/BodiesContext';
import { StudentPortfolioPostIndexScene } from './StudentPortfolioPostIndexScene';

/** The tab "Portfólio" of small pupils. */
export function OwnPortfolio({ navigator }: BodyProps['portfolio']) {
  const membershipId = useAppSelector(({ user }) => user.membershipId);
  return <StudentPortfolioPostIndexScene navigator={navigator} studentMembershipId={membershipId} />;
}
