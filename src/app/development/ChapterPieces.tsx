import { useState } from 'react';
import { View } from 'react-native';
import { BaseExerciseSection } from '@/features/chapter/overview/BaseExerciseSection';
import { variants } from '@/features/chapter/overview/ExerciseSectionContainer';
import { SupportTextSection } from '@/features/chapter/overview/SupportTextSection';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { NoConnectionModal } from '@/kit/feedback/NoConnectionModal';
import { StarRating } from '@/kit/forms/StarRating';
import { ExpandableSectionList } from '@/kit/lists/ExpandableSectionList';
import { makeChapterRow, makeDescription } from '@/model/syllabi/fixtures';
import { ChapterCard } from '@/ui/chapters/card/ChapterCard';
import { DEPRECATED_CollapsibleHeader } from '@/ui/chapters/DEPRECATED_CollapsibleHeader';
import { LoadingChapter } from '@/ui/chapters/loading/LoadingChapter';
import { SectionTitle } from '@/ui/chapters/SectionTitle';
import { BottomListModal, ListModal } from '@/ui/chapters/skills/listModals';
import { longText, Piece } from './Piece';

const lines = Array.from({ length: 30 }, (_, index) => `(EF06MA${index + 1}) ${longText}`);

const active = { isActive: true, isStarted: true, numberOfActivities: 2, numberOfExtraContents: 1 };
const cards = [
  { chapterData: makeChapterRow(), cardContentHeight: 100, showThumbnail: true },
  {
    chapterData: makeChapterRow({ ...active, chapterDescription: makeDescription({ id: 'c2', title: longText }) }),
    canCreateHomeworkAndExtraContent: true,
    cardContentIsVertical: true,
    isTeacher: true,
    showActivityAndExtraContentCountButtons: true,
    showChapterRating: true,
    showFooter: true,
    showThumbnail: true,
  },
  {
    chapterData: makeChapterRow({ ...active, chapterPosition: 123, chapterDescription: makeDescription({ id: 'c3' }) }),
    cardContentHeight: 145,
    showFooter: true,
    showThumbnail: true,
  },
  {
    chapterData: makeChapterRow({ isFinished: true, chapterDescription: makeDescription({ id: 'c4' }) }),
    cardContentHeight: 140,
    showFooter: true,
    showThematicUnitAndSubject: true,
  },
];
const periods = [
  { key: '0', data: cards },
  { key: '1', data: cards },
  { key: '2', data: [], disabled: true },
];

/** The pieces that the screens around a chapter share. */
export function ChapterPieces() {
  const [open, setOpen] = useState('');
  const [stars, setStars] = useState(0);
  const opener = (name: string) => <ChipButton label={name} type="BORDERED" onPress={() => setOpen(name)} />;
  const list = { onClose: () => setOpen(''), title: 'Habilidades BNCC' };
  return (
    <>
      <Piece name="LoadingChapter" isRow={false}>
        {[
          { chapterTitle: 'Frações', chapterNumber: 3, syllabusTitle: 'Matemática 6º ano', progress: 0.456 },
          { chapterTitle: `${longText}. `.repeat(8), subjectName: 'Matemática' },
        ].map((chapter) => (
          <View key={chapter.chapterTitle} style={{ height: 640 }}>
            <LoadingChapter {...chapter} onBackPress={() => {}} />
          </View>
        ))}
      </Piece>
      <Piece name="SectionTitle" isRow={false}>
        <SectionTitle headingText="Objetivo 2" title="Comparar <i>frações</i> com o mesmo denominador" />
        <SectionTitle title={longText} />
      </Piece>
      <Piece name="ChapterCard in an ExpandableSectionList" isRow={false}>
        <ExpandableSectionList
          initiallyExpandedSectionKeys={['0']}
          scrollEnabled={false}
          sections={periods}
          renderSectionHeader={({ section: { isCollapsed, disabled, key } }) => (
            <DEPRECATED_CollapsibleHeader
              collapseStatus={disabled ? 'uncollapsible' : isCollapsed ? 'collapsed' : 'expanded'}
              subtitle={disabled ? '0 capítulo' : '4 capítulos'}
              title={`${Number(key) + 1}º Bimestre`}
            />
          )}
          renderItem={({ item }) => <ChapterCard {...item} fullyClickable onOpenChapter={() => {}} />}
        />
      </Piece>
      <Piece name="BaseExerciseSection" isRow={false}>
        {Object.values(variants).map((look) => (
          <BaseExerciseSection key={look.event} {...look} coverTitle={longText} onPress={() => {}} />
        ))}
      </Piece>
      <Piece name="SupportTextSection" isRow={false}>
        <SupportTextSection isStudent onPress={() => {}} />
      </Piece>
      <Piece name="StarRating" isRow={false}>
        <StarRating onChange={setStars} rating={stars} />
        <StarRating disabled onChange={setStars} rating={5} />
      </Piece>
      <Piece name="ListModal, BottomListModal, NoConnectionModal">
        {opener('ListModal')}
        {opener('BottomListModal')}
        {opener('NoConnectionModal')}
        <ListModal {...list} isVisible={open === 'ListModal'} items={lines} />
        <BottomListModal {...list} isVisible={open === 'BottomListModal'} items={lines} />
        <NoConnectionModal visible={open === 'NoConnectionModal'} onRequestClose={list.onClose} />
      </Piece>
    </>
  );
}
