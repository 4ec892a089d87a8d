import { useState } from 'react';
import { View } from 'react-native';
import { ChipButton } from '@/ui/buttons/ChipButton';
import { LoadingChapter } from '@/ui/chapters/LoadingChapter';
import { BottomListModal, ListModal } from '@/ui/chapters/listModals';
import { SectionTitle } from '@/ui/chapters/SectionTitle';
import { NoConnectionModal } from '@/ui/feedback/NoConnectionModal';
import { longText, Piece } from './Piece';

const lines = Array.from({ length: 30 }, (_, index) => `(EF06MA${index + 1}) ${longText}`);

/** What the screens around a chapter share. */
export function ChapterPieces() {
  const [open, setOpen] = useState('');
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
