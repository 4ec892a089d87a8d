/*
 * Renders the HTML of one paragraph with its highlights marked in it. isAvailable chooses between
 * two forms: a short beginning that fades out, or a red notice with the whole text under it.
 */
import FontAwesome from '@expo/vector-icons/FontAwesome';
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { HtmlRenderer } from '@/kit/html/HtmlRenderer';
import type { ChapterHighlight } from '@/model/models/ChapterHighlight';
import { Platform } from '@/platform/Platform';

interface HighlightPreviewBodyProps {
  /** HTML. */
  content: string;
  highlights: ChapterHighlight[];
  /** Whether the chapter still has the text. If so, only the beginning is shown: the rest can be read there. */
  isAvailable: boolean;
  primaryColor: string;
}

/**
 * The gradient comes after the text, so it is painted over it, and lets touches through. Its three
 * colours are evenly spaced and the first two are equal, so the fade starts halfway, at 35 of the
 * 70 high beginning. It ends in the card's own background colour; change both together, or an edge
 * will show.
 */
export const HighlightPreviewBody = ({ content, highlights, isAvailable, primaryColor }: HighlightPreviewBodyProps) => (
  <View>
    {!isAvailable && <ContentNoLongerAvailableNotice />}
    <View style={isAvailable && styles.beginning}>
      <HtmlRenderer
        highlights={highlights}
        html={content}
        htmlStyles={{ p: styles.text }}
        linkColor={primaryColor}
        primaryColor={primaryColor}
      />
    </View>
    {isAvailable && (
      <LinearGradient
        colors={[colors.TRANSPARENT_WHITE, colors.TRANSPARENT_WHITE, colors.NEUTRAL_LIGHTEST]}
        pointerEvents="none"
        style={StyleSheet.absoluteFill}
      />
    )}
  </View>
);
HighlightPreviewBody.displayName = 'HighlightPreviewBody';

/**
 * The column of texts has flex 1, so its lines wrap beside the icon instead of running past the
 * edge.
 */
const ContentNoLongerAvailableNotice = () => (
  <View style={styles.notice}>
    <FontAwesome name="exchange" color={colors.ERROR_RED} size={20} />
    <View style={styles.noticeTexts}>
      <Text style={[styles.noticeText, styles.noticeTitle]}>Esse texto foi alterado.</Text>
      <Text style={styles.noticeText}>Agora você não pode mais editar o seu comentário.</Text>
    </View>
  </View>
);

// Android lacks the typeface Georgia.
const serif = Platform.OS === 'ios' ? 'Georgia' : 'DroidSerif';

/**
 * At a line height of 28, the beginning shows 70 / 28 = 2.5 lines, and the half line hints that
 * the text goes on. The margins of the paragraph are 0, so none of that height is lost.
 */
const styles = styleSheet.create({
  beginning: { height: 70, opacity: 0.7, overflow: 'hidden' },
  text: {
    color: colors.NEUTRAL_XXDARK,
    fontFamily: serif,
    fontSize: 14,
    letterSpacing: -0.2,
    lineHeight: 28,
    marginBottom: 0,
    marginTop: 0,
    textAlign: 'left',
  },
  notice: { alignItems: 'center', flexDirection: 'row', gap: 12, marginBottom: 12 },
  noticeTexts: { flex: 1 },
  noticeText: { color: colors.NEUTRAL_DARK, fontFamily: serif, fontSize: 13 },
  noticeTitle: { color: colors.ERROR_RED, fontFamily: serif, fontWeight: 'bold' },
});
