import { search } from '@/common/textSearchIndex';
import { makeDescription } from '@/model/syllabi/fixtures';
import {
  buildCardTitleSearchTerms,
  buildIndexForChapterDescriptions,
  buildTopicSearchTerms,
} from './chapterSearchIndex';

const odd = (value: unknown) => value as never;

test('a chapter is found by its title, its unit, its terms and what stands over its pages', () => {
  const chapters = [
    makeDescription({ id: 'title', title: 'Frações' }),
    makeDescription({ id: 'unit', title: 'A', thematicUnit: { id: 'u', name: 'Números e frações' } }),
    makeDescription({ id: 'terms', title: 'B', termsAndConcepts: ['fração', 'frações próprias'] }),
    makeDescription({ id: 'card', title: 'C', headers: { cardTitle: ['Pratique', '<p>Mais <em>frações</em></p>'] } }),
    makeDescription({ id: 'h2', title: 'D', headers: { h1: ['Partes'], h2: ['As frações no dia a dia'] } }),
    makeDescription({ id: 'none', title: 'E', headers: odd(undefined), termsAndConcepts: odd('x') }),
  ];
  const index = buildIndexForChapterDescriptions(chapters);
  const find = (query: string) => search(index, query).map(({ id }) => id);
  expect(find('FRACOES')).toEqual(['title', 'unit', 'terms', 'card', 'h2']);
  expect(find('pratique')).toEqual([]);
});

test('texts for the search are made of what is one', () => {
  const headers = { cardTitle: odd([null, ' ', 'Resumo', '<h2 class="x">Um</h2>', '<b>Dois</b>', 3]) };
  expect(buildCardTitleSearchTerms({ headers })).toBe('Um <b>Dois</b>');
  expect(buildCardTitleSearchTerms({})).toBe('');
  expect(buildTopicSearchTerms({ termsAndConcepts: odd(['átomo', '', null, 'íon']) })).toBe('átomo íon');
});
