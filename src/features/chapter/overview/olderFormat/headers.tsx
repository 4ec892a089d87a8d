import { Image, StyleSheet, Text, View } from 'react-native';
import { padDigits } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { isAndroid } from '@/common/styles/screenUtils';
import { styleSheet } from '@/common/styles/styleSheet';
import { Chip } from '@/kit/buttons/Chip';
import {
  BackButton,
  PinChapterButton,
  PrintButton,
  RefreshButton,
  UnPinChapterButton,
} from '@/kit/buttons/iconButtons';
import { CarouselHeader } from '@/kit/headers/CarouselHeader';
import { getTopPadding } from '@/kit/headers/getTopPadding';
import type { Chapter } from '@/model/models/Chapter';
import { defaultSubjectColors } from '@/model/subjects/knownSubjects';
import type { CoverHeaderProps } from '../header/CoverHeaderProps';

export type OlderHeaderProps = Omit<
  CoverHeaderProps,
  'canViewBnccSkills' | 'openTopics' | 'openBnccSkills' | 'syllabusTitle'
>;

/** "CAP. 03"; nothing for a chapter outside the plan. */
const getNumberText = (chapterNumber = 0) => (chapterNumber > 0 ? `CAP. ${padDigits(chapterNumber, 2)}` : '');
const getColor = ({ subject }: Chapter) => (subject ?? defaultSubjectColors).color;

const white = colors.NEUTRAL_LIGHTEST;

/** In points. A header that tells how far the classes are is higher. */
export const getHeaderHeight = (hasProgress: boolean) => (hasProgress ? 180 : 105) + (isAndroid() ? 10 : 0);

/** The header over the tabs of a chapter of the older format. Touches beside its buttons reach the page below. */
export function ExpandedHeader({
  chapter,
  chapterDescription,
  chapterNumber,
  chapterProgress,
  ...on
}: OlderHeaderProps) {
  const number = getNumberText(chapterNumber);
  const picture = chapterDescription?.thumbnail ?? chapter.thumbnail;
  const minHeight = getHeaderHeight(Boolean(chapterProgress));
  return (
    <View pointerEvents="box-none" style={[styles.header, { minHeight, paddingTop: getTopPadding() + 8 }]}>
      <View pointerEvents="none" style={[StyleSheet.absoluteFill, { backgroundColor: getColor(chapter) }]}>
        {!!picture && (
          <View style={[StyleSheet.absoluteFill, styles.dark]}>
            <Image
              accessibilityLabel=""
              resizeMode="cover"
              source={{ uri: picture }}
              style={[StyleSheet.absoluteFill, styles.picture]}
            />
          </View>
        )}
      </View>
      <View pointerEvents="box-none" style={styles.toolbar}>
        <BackButton color={white} onPress={on.onClose} testID="back-btn" />
        <View pointerEvents="box-none" style={styles.actions}>
          {on.onChapterRefreshButtonPress && (
            <RefreshButton color={white} onPress={on.onChapterRefreshButtonPress} size={20} testID="refresh-btn" />
          )}
          {on.onPrintChapterButtonPress && (
            <PrintButton color={white} onPress={on.onPrintChapterButtonPress} testID="print-chapter-btn" />
          )}
          {chapterDescription?.pinned
            ? on.onUnPinChapter && <UnPinChapterButton onPress={on.onUnPinChapter} testID="un-pin-chapter-btn" />
            : on.onPinChapter && (
                <PinChapterButton color={white} onPress={on.onPinChapter} size={20} testID="pin-chapter-btn" />
              )}
        </View>
      </View>
      {!!number && <Text style={[styles.text, styles.number]}>{`${number}:`}</Text>}
      <Text accessibilityRole="header" numberOfLines={number ? 1 : 2} style={[styles.text, styles.title]}>
        {chapter.title}
      </Text>
      <View pointerEvents="box-none" style={styles.progress}>
        {chapterProgress}
      </View>
    </View>
  );
}

/** What stays of the header once the page has scrolled. */
export function CollapsedHeader({ chapter, chapterNumber, onClose }: OlderHeaderProps) {
  const color = getColor(chapter);
  const number = getNumberText(chapterNumber);
  return (
    <CarouselHeader bgColor={color} leftIcon={<BackButton color={white} onPress={onClose} testID="back-btn" />}>
      {!!number && (
        <Chip backgroundColor={white} height={20} style={styles.chip} width={60}>
          <Text maxFontSizeMultiplier={1.2} style={[styles.chipText, { color }]}>
            {number}
          </Text>
        </Chip>
      )}
      <Text numberOfLines={1} style={styles.smallTitle}>
        {chapter.title}
      </Text>
    </CarouselHeader>
  );
}

const styles = styleSheet.create({
  header: { paddingBottom: 8 },
  dark: { backgroundColor: colors.NEUTRAL_DARKEST },
  picture: { height: '100%', opacity: 0.5, width: '100%' },
  toolbar: { alignItems: 'center', flexDirection: 'row', justifyContent: 'space-between' },
  actions: { flexDirection: 'row' },
  text: { color: white, letterSpacing: -0.5, pointerEvents: 'none', textAlign: 'center' },
  number: { fontFamily: 'Lato-Bold', fontSize: 17, lineHeight: 25 },
  title: { fontFamily: 'Lato-Regular', fontSize: 14, lineHeight: 20, paddingHorizontal: 50 },
  progress: { flexDirection: 'row', justifyContent: 'center', paddingHorizontal: 5 },
  chip: { marginRight: 10 },
  chipText: { fontFamily: 'Lato-Bold', fontSize: 11, letterSpacing: -0.4 },
  smallTitle: { color: white, flex: 1, fontFamily: 'Lato-Regular', fontSize: 12, letterSpacing: -0.4 },
});
