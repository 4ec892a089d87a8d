import type { StudyPlanVideo } from '@/model/records/materials';
import { getVideoPage } from './videoPages';

const vimeo = 'https://player.vimeo.com/video/1';
const open = '<video width="100%" height="100%" preload="metadata" controls';

/** Each row ends with two pages: of a video that waits for a press, and of the same video if it starts by itself. */
test.each<[string, Partial<StudyPlanVideo>, object | null, object | null]>([
  [
    'of YouTube',
    { url: 'https://youtu.be/abcdefghijk' },
    { address: 'https://www.youtube-nocookie.com/embed/abcdefghijk?rel=0' },
    { address: 'https://www.youtube-nocookie.com/embed/abcdefghijk?rel=0&autoplay=1' },
  ],
  [
    'of Vimeo, whose address wants to leave its quotes',
    { url: vimeo, links: [{ name: 'mobile', url: 'https://player.vimeo.com/a"><script>.mp4?a=1&b=2' }] },
    {
      html: `${open}><source src="https://player.vimeo.com/a&quot;&gt;&lt;script&gt;.mp4?a=1&amp;b=2#t=0.1" type="video/mp4"></video>`,
    },
    {
      html: `${open} autoplay><source src="https://player.vimeo.com/a&quot;&gt;&lt;script&gt;.mp4?a=1&amp;b=2#t=0.1" type="video/mp4"></video>`,
    },
  ],
  ['of Vimeo without files', { url: vimeo, links: [] }, { address: vimeo }, { address: vimeo }],
  ['that is a script', { url: 'javascript:alert(1)' }, null, null],
  ['whose file is a script', { url: vimeo, links: [{ name: 'mobile', url: 'javascript:alert(1)' }] }, null, null],
])('a video %s', (_, fields, before, after) => {
  const video = { id: 'v', title: 'Gota', url: '', ...fields };
  expect([getVideoPage(video, false), getVideoPage(video, true)]).toEqual([before, after]);
});
