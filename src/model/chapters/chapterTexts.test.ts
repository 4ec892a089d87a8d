import { generateCardTitle, getCardName } from './cardNames';
import { fixExternalLinkHtmlStructure, getCellTitle } from './cells';
import { calculateContainerMaxWidth, calculateSplitScreenContainerMaxWidth } from './contentWidth';
import { getDaysToUpdate } from './scheduledUpdate';
import { getSpecialPageInfoFor } from './specialPages';

it.each([
  [{ title: '<p class="x">Frações <b>e</b></p>', type: 'practice' }, 'Pratique: Frações <b>e</b>'],
  [{ title: '<h2>Resumo</h2>', type: 'abstract' }, 'Resumo'],
  [{ type: 'practice' }, 'Para praticar'],
  [{ title: '<p>Um</p>' }, '<p>Um</p>'],
  [{ title: null, type: 'abstract' }, null],
])('titles the card %j', (card, title) => {
  expect(generateCardTitle(card)).toBe(title);
});

it('names special cards only', () => {
  expect(getCardName('chapter_summary')).toBe('Neste capítulo, estudamos...');
  expect(() => getCardName('to_start')).toThrow('to_start card name not implemented');
});

it.each([
  [{ title: '', fileTitle: 'Arquivo' }, ''],
  [{ fileTitle: 'Arquivo', content: 'Texto' }, 'Arquivo'],
  [{ content: 'Texto' }, 'Texto'],
  [{}, ''],
])('titles the cell %j', (cell, title) => {
  expect(getCellTitle(cell)).toBe(title);
});

it('joins the parts of an external link', () => {
  expect(fixExternalLinkHtmlStructure('<p>Site</p>')).toBe('<p><strong>Site</strong></p>');
  expect(fixExternalLinkHtmlStructure('Site', '<p>do <i>museu</i></p>')).toBe(
    '<p><strong>Site</strong> - do <i>museu</i></p>',
  );
});

it.each([
  [600, 600, 600],
  [675, 675, 675],
  [676, 676, 338],
  [1029, 900, 514.5],
  [1030, 630, 515],
  [1400, 900, 700],
  [2000, 900, 900],
])('fits the content into a window of %i', (width, container, split) => {
  expect([calculateContainerMaxWidth(width), calculateSplitScreenContainerMaxWidth(width)]).toEqual([container, split]);
});

it('dresses special pages', () => {
  const practice = getSpecialPageInfoFor('practice');
  expect(practice.getImageSource()).toEqual(practice.getImageSource({ isAboveBreakpoint: false }));
  expect(practice.getImageSource()).not.toEqual(practice.getImageSource({ isAboveBreakpoint: true }));
  expect(getSpecialPageInfoFor('to_practice')).toMatchObject({ backgroundColor: practice.backgroundColor });
  expect(getSpecialPageInfoFor('to_practice').getImageSource()).toBeNull();
  expect(getSpecialPageInfoFor().getImageSource()).toBeNull();
});

it('counts whole days to an update', () => {
  const inHours = (hours: number) => new Date(Date.now() + hours * 3_600_000 + 1000);
  expect([inHours(47), inHours(48), inHours(-25), undefined].map(getDaysToUpdate)).toEqual([1, 2, -1, 0]);
});
