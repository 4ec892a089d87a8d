import { render, screen } from '@testing-library/react-native';
import { Dimensions } from 'react-native';
import { Chapter } from '@/model/models/Chapter';
import { CollapsedHeader } from './CollapsedHeader';

const chapter = { id: 'c', versionId: 'v', collectionId: 'k', title: 'Misturas' };
const subject = { id: 's', name: 'Ciências' } as Chapter['subject'];

it.each([
  ['Cap. 03  -  Misturas', 3, subject, true],
  ['Misturas', 0, subject, false],
  ['Cap. 03  -  Misturas', 3, undefined, false],
])(
  'shows "%s" on a tablet, and a bullet between a subject and a number alone',
  (text, number, ofChapter, hasBullet) => {
    Dimensions.set({ window: { width: 1024, height: 1366, scale: 2, fontScale: 1 } });
    render(
      <CollapsedHeader
        chapter={Chapter.load({ ...chapter, subject: ofChapter })}
        chapterNumber={number}
        onClose={jest.fn()}
        syllabusTitle="Ciências 6º ano"
      />,
    );
    expect([screen.queryAllByText(text).length, screen.queryAllByText('•').length > 0]).toEqual([1, hasBullet]);
  },
);
