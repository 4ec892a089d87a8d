import { ScrollView, Text, View } from 'react-native';
import { joinWords, pluralize } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { CloseButton } from '@/kit/buttons/CloseButton';
import { Header } from '@/kit/headers/Header';
import { CenteredGrid } from '@/kit/layout/CenteredGrid';
import type { ScreenNavigator } from '@/kit/navigation';
import type { PortfolioPost } from '@/model/records/materials';
import type { Member } from '@/model/records/people';
import { PortfolioPostDetails } from '../PortfolioPostDetails';
import { PortfolioPostKebabMenu } from '../PortfolioPostKebabMenu';
import { PostDescription } from '../PostDescription';
import { PortfolioPostGallery } from './PortfolioPostGallery';

interface StudentPortfolioPostProps {
  navigator: ScreenNavigator;
  portfolioPost: PortfolioPost;
  sender?: Member;
  lastUpdater?: Member;
  isUserTeacherOrCoordinator: boolean;
  /** The students whom the post is about, if the app knows them. Only teachers and coordinators see this list. */
  studentsPost: readonly Member[];
  relatedSyllabusNames: readonly string[];
  onClosePress(): void;
  onEditPortfolioPostPress(): void;
}

/** One post with all its photos. */
export function StudentPortfolioPost(props: StudentPortfolioPostProps) {
  const { portfolioPost, isUserTeacherOrCoordinator, relatedSyllabusNames: subjects } = props;
  const { attachments, title } = portfolioPost;
  const label = `${pluralize(subjects.length, 'Componente')} ${pluralize(subjects.length, 'curricular', 'curriculares')}:`;
  return (
    <View style={styles.screen}>
      <Header align="left" leftComponent={<CloseButton onPress={props.onClosePress} />} withBottomBorder>
        <View style={styles.head}>
          <Text accessibilityRole="header" numberOfLines={2} style={styles.title}>
            {title}
          </Text>
          {isUserTeacherOrCoordinator && (
            <PortfolioPostKebabMenu onEditPortfolioPostPress={props.onEditPortfolioPostPress} />
          )}
        </View>
      </Header>
      <ScrollView contentContainerStyle={styles.content}>
        {attachments.length > 0 && <PortfolioPostGallery images={attachments} navigator={props.navigator} />}
        <CenteredGrid>
          <View style={styles.column}>
            <PortfolioPostDetails
              isUserTeacherOrCoordinator={isUserTeacherOrCoordinator}
              lastUpdater={props.lastUpdater}
              portfolioPost={portfolioPost}
              studentMemberships={isUserTeacherOrCoordinator ? props.studentsPost : undefined}
            />
            <PostDescription portfolioPost={portfolioPost} sender={props.sender} />
            <Text style={styles.subjects}>
              <Text style={styles.label}>{label}</Text>
              {subjects.length > 0 && ` ${joinWords([...subjects].sort())}.`}
            </Text>
          </View>
        </CenteredGrid>
      </ScrollView>
    </View>
  );
}

const styles = styleSheet.create({
  screen: { backgroundColor: colors.NEUTRAL_LIGHTEST, flex: 1 },
  head: { alignItems: 'center', flexDirection: 'row', gap: 8, width: '100%' },
  title: { color: colors.NEUTRAL_XXDARK, flex: 1, fontFamily: 'Nunito-Bold', fontSize: 16 },
  content: { gap: 16, paddingVertical: 16 },
  column: { gap: 16 },
  subjects: {
    borderTopColor: colors.NEUTRAL_LIGHT,
    borderTopWidth: 1,
    color: colors.NEUTRAL_XXDARK,
    fontFamily: 'Nunito-Regular',
    fontSize: 14,
    marginTop: 8,
    paddingTop: 16,
  },
  label: { fontFamily: 'Nunito-Bold' },
});
