import { Text, View } from 'react-native';
import { readMoment } from '@/common/dateUtils';
import { colors } from '@/common/styles/colors';
import { ScalableStyleSheet } from '@/common/styles/ScalableStyleSheet';
import { useSegmentFont } from '@/kit/contexts/SegmentContext';
import { ProfilePicture } from '@/kit/media/ProfilePicture';
import type { Member } from '@/model/records/people';

interface FeedbackAuthorProps {
  author: Pick<Member, 'name' | 'profilePictureURI'>;
  fontScale: number;
  /** As the service sent it. */
  timestamp?: string | null;
}

/** Who wrote a comment, and when it was saved. */
export function FeedbackAuthor({ author, fontScale, timestamp }: FeedbackAuthorProps) {
  const fonts = { plain: { fontFamily: useSegmentFont() }, bold: { fontFamily: useSegmentFont('Bold') } };
  const styles = sheet.get(fontScale);
  const savedAt = readMoment(timestamp);
  return (
    <View style={styles.row}>
      <ProfilePicture memberName={author.name} pictureSize={38} pictureURI={author.profilePictureURI} />
      <View style={styles.lines}>
        <Text style={[styles.name, fonts.bold]}>{author.name}</Text>
        {savedAt && <Text style={[styles.time, fonts.plain]}>{`Salva em ${savedAt}`}</Text>}
      </View>
    </View>
  );
}

const sheet = ScalableStyleSheet.create({
  row: { alignItems: 'center', flexDirection: 'row', flexShrink: 1, gap: 8 },
  lines: { flexShrink: 1 },
  name: { color: colors.NEUTRAL_XXDARK, fontSize: 14, lineHeight: 17 },
  time: { color: colors.NEUTRAL_XXDARK, fontSize: 12, lineHeight: 14 },
});
