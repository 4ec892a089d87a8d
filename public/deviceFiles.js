// Gives the page the files of its private file system: the file /documents/a.jpg has the address /device/documents/a.jpg.
const prefix = '/device/';

self.addEventListener('install', () => self.skipWaiting());
self.addEventListener('activate', (event) => event.waitUntil(self.clients.claim()));
// No worker serves a page that was reloaded past the cache, until one claims it.
self.addEventListener('message', (event) => event.waitUntil(self.clients.claim()));

self.addEventListener('fetch', (event) => {
  const url = new URL(event.request.url);
  if (url.origin === self.location.origin && url.pathname.startsWith(prefix)) {
    event.respondWith(answer(url.pathname, event.request.headers.get('range')));
  }
});

async function answer(pathname, range) {
  let file;
  try {
    file = await findFile(pathname.slice(prefix.length).split('/').map(decode));
  } catch {
    return new Response(null, { status: 404 });
  }
  const headers = {
    'Accept-Ranges': 'bytes',
    'Content-Type': file.type || 'application/octet-stream',
    // Downloaded content is shown, never run.
    'Content-Security-Policy': "default-src 'none'; style-src 'unsafe-inline'; sandbox",
    'X-Content-Type-Options': 'nosniff',
  };
  const asked = /^bytes=(\d+)-(\d*)$/.exec(range ?? '');
  if (!asked) return new Response(file, { headers });

  const start = Number(asked[1]);
  const end = Math.min(asked[2] ? Number(asked[2]) : Number.POSITIVE_INFINITY, file.size - 1);
  if (start > end) return new Response(null, { status: 416, headers: { 'Content-Range': `bytes */${file.size}` } });
  headers['Content-Range'] = `bytes ${start}-${end}/${file.size}`;
  return new Response(file.slice(start, end + 1, file.type), { status: 206, headers });
}

async function findFile(names) {
  let folder = await navigator.storage.getDirectory();
  for (const name of names.slice(0, -1)) folder = await folder.getDirectoryHandle(name);
  return (await folder.getFileHandle(names.at(-1))).getFile();
}

function decode(name) {
  try {
    return decodeURIComponent(name);
  } catch {
    return name;
  }
}
