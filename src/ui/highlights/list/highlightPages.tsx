import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import type { ReactNode } from 'react';
import { ScrollView, Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { DEPRECATED_TextButton } from '@/kit/buttons/DEPRECATED_TextButton';
import { getActionText, getHighlightDescription, hasComment, hasHashtags } from '@/model/highlights/describeHighlight';
import type { ChapterHighlight } from '@/model/models/ChapterHighlight';
import { ActionAuthorAndTimestampIndicator, type HighlightAuthor } from '../ActionAuthorAndTimestampIndicator';
import { HashtagsIndicator } from '../HashtagsIndicator';

interface PageProps {
  highlight: ChapterHighlight;
  /** Of the hashtags. */
  color: string;
}

export const CreateHighlightEmptyView = ({ onCreate }: { onCreate: () => void }) => (
  <Page header={<MyHighlightHeader title="Meu destaque" button="CRIAR" onPress={onCreate} />}>
    <HashtagsAndCommentPlaceholder
      title="Você ainda não criou comentários e hashtags para esse parágrafo."
      subtitle="Clique em Criar para adicionar hashtags e comentários."
    />
  </Page>
);

export const MyHighlight = ({ highlight, color, onEdit }: PageProps & { onEdit: () => void }) => (
  <Page header={<MyHighlightHeader title={getHighlightDescription(highlight)} button="EDITAR" onPress={onEdit} />}>
    {hasComment(highlight) || hasHashtags(highlight) ? (
      <HashtagsAndComment highlight={highlight} color={color} />
    ) : (
      <HashtagsAndCommentPlaceholder
        title="Você destacou esse trecho."
        subtitle="Clique em editar para adicionar hashtags e comentários."
      />
    )}
  </Page>
);

export const OtherPersonHighlight = ({ highlight, color, author }: PageProps & { author?: HighlightAuthor }) => (
  <Page
    header={
      <ActionAuthorAndTimestampIndicator
        author={author}
        actionText={getActionText(highlight)}
        timestamp={highlight.updatedAt}
      />
    }
  >
    <HashtagsAndComment highlight={highlight} color={color} />
  </Page>
);

const Page = ({ header, children }: { header: ReactNode; children: ReactNode }) => (
  <View style={styles.page}>
    <View style={styles.header}>{header}</View>
    {children}
  </View>
);

const MyHighlightHeader = ({ title, button, onPress }: { title: string; button: string; onPress: () => void }) => (
  <>
    <Text style={styles.title}>{title}</Text>
    <DEPRECATED_TextButton text={button} textColor={colors.BLUE} onPress={onPress} />
  </>
);

const HashtagsAndComment = ({ highlight, color }: PageProps) => (
  <ScrollView nestedScrollEnabled style={styles.written}>
    <HashtagsIndicator hashtags={highlight.hashtags} primaryColor={color} />
    {hasComment(highlight) && <Text style={styles.comment}>{highlight.comment}</Text>}
  </ScrollView>
);

const HashtagsAndCommentPlaceholder = ({ title, subtitle }: { title: string; subtitle: string }) => (
  <ScrollView nestedScrollEnabled contentContainerStyle={styles.placeholder}>
    <MaterialCommunityIcons name="comment" size={25} color={colors.NEUTRAL_XDARK} />
    <Text style={[styles.title, styles.centered]}>{title}</Text>
    <Text style={[styles.subtitle, styles.centered]}>{subtitle}</Text>
  </ScrollView>
);

const styles = styleSheet.create({
  page: { height: 309, paddingHorizontal: 16, paddingTop: 24 },
  header: { alignItems: 'center', flexDirection: 'row', justifyContent: 'space-between' },
  title: { color: colors.NEUTRAL_XXDARK, flexShrink: 1, fontFamily: 'Lato-Regular', fontSize: 16 },
  written: { marginTop: 14 },
  comment: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Regular', fontSize: 16, lineHeight: 22 },
  placeholder: { alignItems: 'center', flexGrow: 1, gap: 8, justifyContent: 'center', paddingVertical: 8 },
  centered: { maxWidth: 300, textAlign: 'center' },
  subtitle: { color: colors.NEUTRAL_DARK, fontFamily: 'Lato-Regular', fontSize: 14 },
});
