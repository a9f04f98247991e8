/** The client from its sources with hot reload, and the local platform behind it. */
import { readFile } from "node:fs/promises";
import { createServer } from "vite";
import "./freePorts.mjs";
import "./localHosts.mjs";

const port = process.env.PORT ?? "8080";

const vite = await createServer({
  appType: "custom",
  server: {
    middlewareMode: true,
    hmr: { port: Number(port) + 10_000 },
    // Pages that a build or a benchmark writes are not the one on screen.
    watch: { ignored: ["**/.cache/**", "**/dist/**", "**/test-results/**"] },
  },
  cacheDir: `node_modules/.vite-${port}`,
});
const { startPlatform } = await import("./platform");
const { answersShellScript } = await import("./site");

await startPlatform((request, response) => {
  if (answersShellScript(request, response)) return;
  vite.middlewares(request, response, async () => {
    const path = request.url ?? "/";
    const page = path.startsWith("/phone") ? "phone.html" : "index.html";
    const html = await vite.transformIndexHtml(path, await readFile(page, "utf8"));
    response.writeHead(200, { "Content-Type": "text/html; charset=utf-8" }).end(html);
  });
});
