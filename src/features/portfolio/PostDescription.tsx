import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { ProfilePicture } from '@/kit/media/ProfilePicture';
import type { PortfolioPost } from '@/model/records/materials';
import type { Member } from '@/model/records/people';

interface PostDescriptionProps {
  portfolioPost: PortfolioPost;
  sender?: Member;
  /** Without it the text stands there whole. */
  numberOfLines?: number;
}

/** Who has sent a post, and what they wrote about it. */
export const PostDescription = ({ portfolioPost, sender, numberOfLines }: PostDescriptionProps) => (
  <View style={styles.row}>
    <ProfilePicture memberName={sender?.name} pictureSize={24} pictureURI={sender?.profilePictureURI} />
    <Text numberOfLines={numberOfLines} style={styles.text}>
      {sender && <Text style={styles.name}>{`${sender.name}: `}</Text>}
      {portfolioPost.description}
    </Text>
  </View>
);

const styles = styleSheet.create({
  row: { flexDirection: 'row', gap: 8 },
  text: {
    color: colors.NEUTRAL_XXDARK,
    flex: 1,
    fontFamily: 'Nunito-Regular',
    fontSize: 16,
    lineHeight: 24,
    // Without it, a browser lets a pasted address run out of the post.
    minWidth: 0,
  },
  name: { fontFamily: 'Nunito-Bold' },
});
