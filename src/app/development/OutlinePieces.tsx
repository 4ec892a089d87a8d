import { View } from 'react-native';
import { ChapterOutlineContextProvider } from '@/features/chapter/outline/ChapterOutlineContext';
import { SectionPageItems, SectionPages } from '@/features/chapter/outline/SectionPages';
import type { SectionItem, SpecialContentItem } from '@/model/chapters/divisionOutline';
import { User } from '@/model/models/User';
import { ActiveLearningActivityTag, ThinkingRoutineTag } from '@/ui/boxes/outlineTags';
import { longText, Piece } from './Piece';

const nothing = () => {};
const student = User.load({ roles: ['student'] });

const below = (type: string, title: string, amountOfExercises = 0): SpecialContentItem => ({
  index: 0,
  type,
  title,
  amountOfExercises,
  contentId: type + title,
});
const page = (index: number, title: string, type?: string, items: SpecialContentItem[] = []): SectionItem => ({
  index,
  title,
  type,
  amountOfExercises: 4,
  secondLevelSectionItems: items,
});
const pages = [
  page(0, '<p>O que é <em>mistura</em>?</p>', 'to_start_and_think_about'),
  page(1, longText, undefined, [
    below('H2HeaderCell', 'Misturas homogêneas e heterogêneas'),
    below('conversation_wheel_v2', 'A água da torneira'),
    below('thinking_routine', ''),
    below('keep_an_eye_graph_v2', 'Consumo', 2),
  ]),
  page(2, '', 'practice'),
  page(3, 'Para terminar', undefined, [below('H2HeaderCell', longText), below('H2HeaderCell', 'Fim')]),
];

/** The list of a chapter's pages. */
export const OutlinePieces = () => (
  <>
    <Piece name="SectionPages, na capa" isRow={false}>
      <ChapterOutlineContextProvider isCover user={student}>
        <SectionPages pages={pages} onItemPress={nothing} />
      </ChapterOutlineContextProvider>
    </Piece>
    <Piece name="SectionPageItems, ao lado da leitura" isRow={false}>
      <View style={{ maxWidth: 320 }}>
        <SectionPageItems items={pages} onItemPress={nothing} selectedItemIndex={1} />
      </View>
    </Piece>
    <Piece name="ActiveLearningActivityTag">
      <ActiveLearningActivityTag />
      <ActiveLearningActivityTag isOutline />
    </Piece>
    <Piece name="ThinkingRoutineTag">
      <ThinkingRoutineTag />
      <ThinkingRoutineTag isOutline scale={1.5} />
    </Piece>
  </>
);
