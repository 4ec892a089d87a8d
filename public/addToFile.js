// Adds to a file in place. Only a worker can do that: the page would write the whole file anew.
self.addEventListener('message', async ({ data: { file, added } }) => {
  try {
    const access = await file.createSyncAccessHandle();
    try {
      for await (const bytes of added.stream()) access.write(bytes, { at: access.getSize() });
    } finally {
      access.close();
    }
    self.postMessage(null);
  } catch (error) {
    self.postMessage(error);
  }
});
