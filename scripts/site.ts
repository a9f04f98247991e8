/** Serves the built client: the web build at /, the phone build at /phone/. */
import { createReadStream, statSync } from "node:fs";
import type { IncomingMessage, ServerResponse } from "node:http";
import { extname, join, normalize } from "node:path";
import { createGzip } from "node:zlib";

const types: Record<string, string> = {
  ".html": "text/html; charset=utf-8",
  ".js": "text/javascript; charset=utf-8",
  ".css": "text/css; charset=utf-8",
  ".json": "application/json",
  ".webmanifest": "application/manifest+json",
  ".svg": "image/svg+xml",
  ".ico": "image/x-icon",
  ".png": "image/png",
  ".jpg": "image/jpeg",
  ".woff2": "font/woff2",
  ".mp3": "audio/mpeg",
  ".wav": "audio/wav",
};

function fileFor(path: string, site: string): string {
  const isPhone = path === "/phone" || path.startsWith("/phone/");
  const folder = join(site, isPhone ? "phone" : "web");
  const file = join(folder, normalize(isPhone ? path.slice("/phone".length) || "/" : path));
  return file.startsWith(folder) && isFile(file) ? file : join(folder, "index.html");
}

/** Some texts can't be the name of any file, as very long ones. */
function isFile(name: string): boolean {
  try {
    return statSync(name).isFile();
  } catch {
    return false;
  }
}

/** An address that can't be read leads to the start page, as unknown ones do. */
function pathOf(address = "/"): string {
  try {
    return decodeURIComponent(new URL(address, "http://localhost").pathname);
  } catch {
    return "/";
  }
}

/** In a browser the phone build finds an empty script where the native shell puts its own. */
export function answersShellScript(request: IncomingMessage, response: ServerResponse): boolean {
  if (pathOf(request.url) !== "/phone/cordova.js") return false;
  response.writeHead(200, { "Content-Type": types[".js"] }).end();
  return true;
}

/** Serves what `scripts/build.ts` wrote to a folder. */
export const serveFrom = (site: string) => (request: IncomingMessage, response: ServerResponse) => {
  if (answersShellScript(request, response)) return;
  const path = pathOf(request.url);
  if (path === "/phone") {
    response.writeHead(302, { Location: "/phone/" }).end();
    return;
  }
  const file = fileFor(path, site);
  // Names in the addresses of screens may have a dot.
  if (file.endsWith("index.html") && /^(\/phone)?\/(api|assets|static)\//.test(path)) {
    response.writeHead(404).end();
    return;
  }
  const type = types[extname(file)] ?? "application/octet-stream";
  const zip = /text|json|svg/.test(type) && /gzip/.test(String(request.headers["accept-encoding"]));
  const content = createReadStream(file);
  content.on("open", () => {
    response.writeHead(200, {
      "Content-Type": type,
      "Cache-Control": file.includes("/assets/") ? "public, max-age=31536000, immutable" : "no-cache",
      ...(zip && { "Content-Encoding": "gzip" }),
    });
    (zip ? content.pipe(createGzip()) : content).pipe(response);
  });
  // A build takes the files away before it writes new ones.
  content.on("error", () => {
    if (response.headersSent) response.destroy();
    else response.writeHead(503).end();
  });
};

export const serveSite = serveFrom("dist");
