import { sortBy } from 'es-toolkit';
import { useMemo } from 'react';
import { SectionList } from 'react-native';
import { currentYear } from '@/common/dateUtils';
import { styleSheet } from '@/common/styles/styleSheet';
import { idExtractor } from '@/common/utils';
import { CenteredGrid } from '@/kit/layout/CenteredGrid';
import { groupAndSortPostsByMonthAndYear } from '@/model/portfolio/groupAndSortPostsByMonthAndYear';
import type { PortfolioPost } from '@/model/records/materials';
import type { Member } from '@/model/records/people';
import { MonthHeader } from './MonthHeader';
import { PortfolioPostListCard } from './PortfolioPostListCard';

interface StudentPortfolioPostIndexProps {
  studentPortfolioPosts: readonly PortfolioPost[];
  /** Keyed by membership id. */
  allTeachersAndCoordinators: Readonly<Partial<Record<string, Member>>>;
  isUserTeacherOrCoordinator: boolean;
  onPortfolioPostPress(portfolioPostId: string): void;
  onEditPortfolioPostPress(portfolioPost: PortfolioPost): void;
}

/** The posts month by month, the newest first. */
export function StudentPortfolioPostIndex(props: StudentPortfolioPostIndexProps) {
  const { studentPortfolioPosts: posts, allTeachersAndCoordinators: senders } = props;
  const months = useMemo(() => {
    const newestFirst = sortBy(posts, [({ happenedAt }) => -Number(happenedAt ?? 0)]);
    return groupAndSortPostsByMonthAndYear(newestFirst).map(({ groupLabel, portfolioPosts }) => ({
      month: groupLabel,
      data: portfolioPosts,
    }));
  }, [posts]);
  const hasYears = months.some(({ month }) => month && month < String(currentYear()));
  return (
    <SectionList
      contentContainerStyle={styles.content}
      // Each card loads a photo: so after the first 3, cards are drawn one by one, and only up to a screen away.
      initialNumToRender={3}
      maxToRenderPerBatch={1}
      updateCellsBatchingPeriod={200}
      keyExtractor={idExtractor}
      renderItem={({ item }) => (
        <CenteredGrid>
          <PortfolioPostListCard
            isUserTeacherOrCoordinator={props.isUserTeacherOrCoordinator}
            lastUpdater={senders[item.lastUpdaterMembershipId ?? '']}
            onEditPortfolioPostPress={props.onEditPortfolioPostPress}
            onPostButtonPress={props.onPortfolioPostPress}
            portfolioPost={item}
            sender={senders[item.senderMembershipId]}
          />
        </CenteredGrid>
      )}
      renderSectionHeader={({ section: { month } }) =>
        month ? (
          <CenteredGrid>
            <MonthHeader hasYear={hasYears} month={month} />
          </CenteredGrid>
        ) : null
      }
      sections={months}
      stickySectionHeadersEnabled={false}
      windowSize={3}
    />
  );
}

const styles = styleSheet.create({ content: { paddingTop: 24 } });
