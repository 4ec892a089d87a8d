import { Dimensions } from 'react-native';
import { getVimeoURL, isVimeoVideo, isYouTubeVideo } from './videoUtils';

const links = (...names: string[]) => names.map((name) => ({ name, url: `of ${name}` }));

test.each([
  [links('hls', 'hd 1080', 'sd', 'hd', 'mobile 360'), 'mobile 360', 'hd 1080'],
  [links('hls', 'sd'), 'sd', 'sd'],
  [links('HD', 'outra'), 'HD', 'HD'],
])('of %j a phone plays "%s", a tablet "%s"', (given, onPhone, onTablet) => {
  for (const [width, height, played] of [
    [390, 844, onPhone],
    [1024, 1366, onTablet],
  ] as const) {
    Dimensions.set({ window: { width, height, scale: 1, fontScale: 1 } });
    expect(getVimeoURL(given)).toBe(`of ${played}`);
  }
});

test('a player’s address says more than the source; a video may be neither', () => {
  const player = 'https://player.vimeo.com/external/1.sd.mp4';
  expect(isVimeoVideo({ url: player, source: 'YouTube' })).toBe(true);
  expect(isVimeoVideo({ url: '', links: [{ name: 'sd', url: player }] })).toBe(true);
  expect([isVimeoVideo({ url: 'a' }), isYouTubeVideo({ source: 'Vimeo' })]).toEqual([false, false]);
  expect(getVimeoURL(null)).toBeUndefined();
});
