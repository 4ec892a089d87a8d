import { memo } from 'react';
import { Text, View } from 'react-native';
import { pluralize } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';
import { getAttachmentUri } from '@/model/attachments/attachmentUtils';
import type { PortfolioPost } from '@/model/records/materials';
import type { Member } from '@/model/records/people';
import { PortfolioPostDetails } from '../PortfolioPostDetails';
import { PortfolioPostImage } from '../PortfolioPostImage';
import { PortfolioPostKebabMenu } from '../PortfolioPostKebabMenu';
import { PostDescription } from '../PostDescription';

interface PortfolioPostListCardProps {
  portfolioPost: PortfolioPost;
  sender?: Member;
  lastUpdater?: Member;
  isUserTeacherOrCoordinator: boolean;
  onPostButtonPress(portfolioPostId: string): void;
  onEditPortfolioPostPress(portfolioPost: PortfolioPost): void;
}

/** A post with its first photo. */
export const PortfolioPostListCard = memo(function PortfolioPostListCard(props: PortfolioPostListCardProps) {
  const { portfolioPost, sender, lastUpdater, isUserTeacherOrCoordinator } = props;
  const { attachments, id, title } = portfolioPost;
  const [first, ...others] = attachments;
  const open = () => props.onPostButtonPress(id);
  return (
    <NativeTouchable accessible={false} onPress={open}>
      <View style={styles.card} testID={id}>
        {first && (
          <View style={styles.photo}>
            <PortfolioPostImage imgUrl={getAttachmentUri(first) ?? ''} />
            {others.length > 0 && (
              <Text style={styles.badge}>{`+ ${others.length} ${pluralize(others.length, 'foto')}`}</Text>
            )}
          </View>
        )}
        <View style={styles.head}>
          <Text numberOfLines={2} style={styles.title}>
            {title}
          </Text>
          {isUserTeacherOrCoordinator && (
            <PortfolioPostKebabMenu onEditPortfolioPostPress={() => props.onEditPortfolioPostPress(portfolioPost)} />
          )}
        </View>
        <PortfolioPostDetails
          isUserTeacherOrCoordinator={isUserTeacherOrCoordinator}
          lastUpdater={lastUpdater}
          portfolioPost={portfolioPost}
        />
        <PostDescription numberOfLines={2} portfolioPost={portfolioPost} sender={sender} />
        <ChipButton
          accessibilityLabel={`Acessar publicação: ${title}`}
          label="Acessar publicação"
          onPress={open}
          size="MEDIUM"
          type="BORDERED"
        />
      </View>
    </NativeTouchable>
  );
});

const styles = styleSheet.create({
  card: {
    backgroundColor: colors.NEUTRAL_LIGHTEST,
    borderColor: colors.NEUTRAL_LIGHT,
    borderRadius: 16,
    borderWidth: 1,
    gap: 16,
    marginBottom: 24,
    padding: 16,
  },
  photo: { alignSelf: 'center', borderRadius: 8, height: 266, maxWidth: 400, overflow: 'hidden', width: '100%' },
  badge: {
    backgroundColor: colors.NEUTRAL_LIGHTEST,
    borderRadius: 12,
    bottom: 8,
    color: colors.NEUTRAL_XXDARK,
    fontFamily: 'Nunito-Bold',
    fontSize: 14,
    overflow: 'hidden',
    paddingHorizontal: 12,
    paddingVertical: 4,
    position: 'absolute',
    right: 8,
  },
  head: { alignItems: 'center', flexDirection: 'row', gap: 8 },
  title: { color: colors.NEUTRAL_XXDARK, flex: 1, fontFamily: 'Nunito-Bold', fontSize: 18 },
});
