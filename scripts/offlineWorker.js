// Keeps the client usable without network, for shells that register it. Data always comes from the server.
// The build writes `files`, the page first, and `version` above these lines.

self.addEventListener("install", (event) => {
  event.waitUntil(caches.open(version).then((cache) => cache.addAll(files)));
});

self.addEventListener("activate", (event) => {
  const removeOlder = async () => {
    const names = await caches.keys();
    await Promise.all(names.filter((name) => name !== version).map((name) => caches.delete(name)));
  };
  event.waitUntil(removeOlder());
});

self.addEventListener("fetch", (event) => {
  const { request } = event;
  const isPage = request.mode === "navigate";
  const isFile = request.url.startsWith(new URL("./assets/", self.location).href);
  if (isPage) event.respondWith(fetch(request).catch(() => caches.match(files[0])));
  else if (isFile) event.respondWith(fromCache(request));
});

/** The name of a built file changes with its content, so what was kept is never too old. */
async function fromCache(request) {
  const kept = await caches.match(request);
  if (kept) return kept;
  const response = await fetch(request);
  if (response.ok) {
    const cache = await caches.open(version);
    await cache.put(request, response.clone());
  }
  return response;
}
