/*
 * Shows who gave an answer and when: a picture beside the name, the organization in parentheses
 * and the date. Missing pieces are left out one by one, so a header with only a name is still
 * valid.
 */
import { memo } from 'react';
import { Text, View } from 'react-native';
import { formatDate } from '@/common/dateUtils';
import { colors } from '@/common/styles/colors';
import { ScalableStyleSheet } from '@/common/styles/ScalableStyleSheet';
import { useIsBigScreen } from '@/kit/contexts/OrientationContext';
import { ProfilePicture } from '@/kit/media/ProfilePicture';

interface PublicAnswerCardHeaderProps {
  /** When the school got the answer. */
  date?: Date | null;
  fontScale?: number;
  memberName?: string;
  /**
   * Null, undefined and an empty string alike leave out the parentheses. The `!!` matters for the
   * empty string, which React Native would otherwise meet as bare text outside a `Text`.
   */
  organizationName?: string | null;
  pictureURI?: string | null;
}

/**
 * `memo` compares props by identity, so a new `Date` of the same moment still draws the header
 * again.
 */
export const PublicAnswerCardHeader = memo(function PublicAnswerCardHeader(props: PublicAnswerCardHeaderProps) {
  const { date, fontScale = 1, memberName, organizationName, pictureURI } = props;
  // On a big screen name and organization share a line that may wrap; otherwise they are stacked.
  const isBig = useIsBigScreen();
  const styles = sheet.get(fontScale);
  return (
    <View style={styles.row}>
      <ProfilePicture memberName={memberName} pictureSize={38} pictureURI={pictureURI} />
      <View style={styles.texts}>
        <View style={isBig && styles.beside}>
          <Text style={styles.name}>{memberName}</Text>
          {!!organizationName && <Text style={styles.text}>({organizationName})</Text>}
        </View>
        {date && <Text style={styles.text}>Resposta enviada: {formatDate(date)}</Text>}
      </View>
    </View>
  );
});

const sheet = ScalableStyleSheet.create({
  row: { alignItems: 'center', flexDirection: 'row', flexShrink: 1 },
  texts: { flexShrink: 1, marginLeft: 12 },
  beside: { flexDirection: 'row', flexWrap: 'wrap', gap: 4 },
  name: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 14 },
  text: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Regular', fontSize: 14 },
});
