import { getEmbeddableVideoUri, isGifUri, isVideoUri } from './videoAddresses';

const id = 'aB3_-678901';
const embedded = `https://www.youtube-nocookie.com/embed/${id}?rel=0&autoplay=1`;
test.each([
  [`https://youtu.be/${id}`, embedded],
  [`youtube.com/watch?list=x&v=${id}`, embedded],
  [`//www.youtube.com/v/${id}`, embedded],
  [`http://www.youtube.com/embed/${id}?rel=1`, embedded],
  [`https://youtu.be/${id}&t=3`, embedded],
  [`https://www.youtube.com/watch?v=${id}?t=3`, embedded],
  [`https://player.vimeo.com/video/1?x=youtu.be/${id}`, `https://player.vimeo.com/video/1?x=youtu.be/${id}`],
  ['http://vimeo.com/1', 'https://vimeo.com/1'],
  [`https://youtu.be/${id}x`, `https://youtu.be/${id}x`],
  [`https://youtu.be.evil.com/${id}`, `https://youtu.be.evil.com/${id}`],
  [`https://evil.com/?youtube.com/embed/${id}`, `https://evil.com/?youtube.com/embed/${id}`],
  ['https://escola.br', 'https://escola.br'],
  [` javascript:alert("youtu.be/${id}")`, null],
  [`javascript:alert("youtu.be/${id}")`, null],
  [`file:///youtu.be/${id}`, null],
  ['', null],
  [` https://youtu.be/${id}\n`, embedded],
  ['/data/user/0/video.mp4', null],
])('the player for %s loads %s', (address, expected) => expect(getEmbeddableVideoUri(address)).toBe(expected));

test('a part of a video, without playing at once', () => {
  expect(getEmbeddableVideoUri(`youtu.be/${id}`, 0, 90, false)).toBe(
    `https://www.youtube-nocookie.com/embed/${id}?rel=0&end=90`,
  );
});

test('kinds of media by address', () => {
  const addresses = ['file:///a/b.mp4', 'https://a.br/b.MOV?x=1', 'a.mp3', 'a.mp', 'mp4', 'a.gif', 'agif', 'a.GIF'];
  expect(addresses.filter(isVideoUri)).toEqual(['file:///a/b.mp4', 'https://a.br/b.MOV?x=1']);
  expect(addresses.filter(isGifUri)).toEqual(['a.gif', 'agif']);
});
