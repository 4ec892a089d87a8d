import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { memo } from 'react';
import { Image, Text, View } from 'react-native';
import { pluralize } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import type { GlyphName } from '@/common/styles/glyphs';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';
import type { SuggestionLabel } from '@/model/syllabi/suggestions';
import { SchoolYearSuggestionChip } from '../SuggestionLabel';
import type { ListedChapter } from './bankChapters';

interface BankChapterCardProps {
  chapter: ListedChapter;
  /** Null for a plan that was made from no suggestion. */
  label: SuggestionLabel | null;
  primaryColor: string;
  onSelect(chapter: ListedChapter): void;
  onView(chapterId: string): void;
}

/** The card has a light background if the chapter is already in the plan, or not published yet. */
export const BankChapterCard = memo(function BankChapterCard(props: BankChapterCardProps) {
  const { chapter, label, primaryColor, onSelect, onView } = props;
  const { duration, id, isAdded, published, subject, thematicUnit, thumbnail, title, userDuration } = chapter;
  const isLight = isAdded || !published;
  const color = isLight ? colors.NEUTRAL_XXDARK : colors.NEUTRAL_LIGHTEST;
  const lessons = isAdded ? userDuration : duration;
  const ground = thumbnail ? colors.NEUTRAL_DARKEST : primaryColor;
  return (
    <View style={[styles.card, isLight ? styles.light : { backgroundColor: ground, borderColor: ground }]}>
      {!isAdded && !!thumbnail && (
        <Image accessibilityLabel="" resizeMode="cover" source={{ uri: thumbnail }} style={styles.picture} />
      )}
      <View style={published || isAdded ? styles.room : [styles.bar, { backgroundColor: primaryColor }]} />
      <View style={styles.content}>
        <Text style={[styles.text, { color }]}>
          {subject.name}
          {!!thematicUnit && ` • ${thematicUnit.name}`}
        </Text>
        <View style={styles.chips}>
          {label && (
            <SchoolYearSuggestionChip {...label} color={isLight ? colors.NEUTRAL_DARK : colors.NEUTRAL_LIGHTEST} />
          )}
          {!published && (
            <View style={styles.unpublished}>
              <Text style={styles.unpublishedText}>NÃO PUBLICADO</Text>
            </View>
          )}
        </View>
        <Text numberOfLines={4} style={[styles.title, { color }]}>
          {title}
        </Text>
        <View style={styles.footer}>
          <Text style={[styles.text, styles.lessons, { color }]}>
            {!isAdded && 'Sugestão: '}
            <Text style={styles.bold}>{lessons || '?'}</Text>
            {` ${pluralize(lessons ?? 0, 'aula')}`}
          </Text>
          {isAdded ? (
            <View style={[styles.button, styles.dimmed]}>
              <IconAndText color={color} icon="check" text="JÁ ADICIONADO" />
            </View>
          ) : (
            <NativeTouchable accessibilityLabel={`Adicionar ${title}`} onPress={() => onSelect(chapter)}>
              <View style={styles.button}>
                <IconAndText color={color} icon="add-circle-outline" text="ADICIONAR" />
              </View>
            </NativeTouchable>
          )}
          {published && (
            <NativeTouchable accessibilityLabel={`Ver ${title}`} onPress={() => onView(id)}>
              <View style={styles.button}>
                <IconAndText color={color} icon="remove-red-eye" text="VER" />
              </View>
            </NativeTouchable>
          )}
        </View>
      </View>
    </View>
  );
});

const IconAndText = ({ color, icon, text }: { color: string; icon: GlyphName<'MaterialIcons'>; text: string }) => (
  <>
    <MaterialIcons color={color} name={icon} size={18} />
    <Text style={[styles.buttonText, { color }]}>{text}</Text>
  </>
);

const styles = styleSheet.create({
  card: {
    alignSelf: 'center',
    borderRadius: 4,
    borderWidth: 1,
    marginBottom: 16,
    maxWidth: layoutConstants.CONTENT_WIDTH,
    minHeight: 230,
    overflow: 'hidden',
    width: '100%',
  },
  light: { backgroundColor: colors.NEUTRAL_LIGHTEST, borderColor: colors.NEUTRAL_LIGHT },
  picture: { bottom: 0, height: '100%', left: 0, opacity: 0.5, position: 'absolute', right: 0, top: 0, width: '100%' },
  bar: { height: 6, marginBottom: 14 },
  room: { height: 20 },
  content: { flexGrow: 1, paddingBottom: 16, paddingHorizontal: 16 },
  text: { fontFamily: 'Lato-Regular', fontSize: 14 },
  bold: { fontFamily: 'Lato-Bold' },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, marginTop: 8 },
  unpublished: {
    alignItems: 'center',
    backgroundColor: colors.NEUTRAL_DARK,
    borderRadius: 10,
    justifyContent: 'center',
    minHeight: 20,
    minWidth: 99,
    paddingHorizontal: 6,
  },
  unpublishedText: { color: colors.NEUTRAL_LIGHTEST, fontFamily: 'Lato-Bold', fontSize: 10 },
  title: { fontFamily: 'Lato-Bold', fontSize: 24, marginTop: 12 },
  footer: {
    alignItems: 'center',
    columnGap: 20,
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'flex-end',
    marginTop: 'auto',
    paddingTop: 16,
    rowGap: 26, // buttons also take touches 13 points above and below them: these areas must not overlap
  },
  lessons: { marginRight: 'auto' },
  button: { alignItems: 'center', flexDirection: 'row', gap: 6 },
  buttonText: { fontFamily: 'Lato-Bold', fontSize: 14 },
  dimmed: { opacity: 0.5 },
});
