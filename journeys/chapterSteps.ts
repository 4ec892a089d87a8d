import type { Page } from 'playwright-core';

interface PlaceOfChapter {
  chapterId: string;
  collectionId: string;
  syllabusId: string;
}

/** Null until the home has loaded its lists. */
function findChapter(title: string): PlaceOfChapter | null {
  const { collections, syllabiResource } = window.store.getState();
  const chapter = Object.values(collections.objects)
    .flatMap(({ chapterDescriptions }) => chapterDescriptions)
    .find((one) => one.title === title);
  const syllabus = syllabiResource.data?.find(({ periods }) => JSON.stringify(periods).includes(chapter?.id ?? '?'));
  return chapter && syllabus
    ? { chapterId: chapter.id, collectionId: syllabus.collectionId, syllabusId: syllabus.id }
    : null;
}

/** Waits for the lists of the home. */
export async function getPlaceOfChapter(page: Page, title: string): Promise<PlaceOfChapter> {
  await page.waitForFunction(() => window.app && window.store);
  const place = await (await page.waitForFunction(findChapter, title)).jsonValue();
  if (!place) throw new Error(`There is no chapter "${title}"`);
  return place;
}

/** Loads a chapter as the screens before it do, and opens it for reading. */
export async function openChapter(page: Page, title: string, props: object = {}): Promise<PlaceOfChapter> {
  const place = await getPlaceOfChapter(page, title);
  await page.evaluate(
    async ([wanted, more]) => {
      await window.store.load('chapterResource', wanted);
      const { chapterId, syllabusId } = wanted;
      window.app.navigator.present({ screen: 'ChapterLecture', props: { chapterId, syllabusId, ...more } });
    },
    [place, props] as const,
  );
  await page.getByText(/de \d\d$/).waitFor();
  return place;
}

/** Waits until the school has taken a note that says just this. */
export const noteArrives = (page: Page, text: string) =>
  page.waitForResponse((reply) => reply.ok() && reply.request().postDataJSON()?.comment === text);
