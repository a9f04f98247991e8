/** The web manifest and the offline worker that belong to both builds. No page registers the worker by itself. */
import { readFileSync } from "node:fs";
import type { Plugin } from "vite";
import { clientPart, englishPart, filesWith, shellPart } from "./startFiles.ts";

export function offlineFiles(): Plugin {
  return {
    name: "offline-files",
    apply: "build",
    enforce: "post",
    generateBundle(_options, bundle) {
      const built = Object.values(bundle);
      const page = built.find(({ fileName }) => fileName.endsWith(".html"));
      const html = page?.type === "asset" ? String(page.source) : "";
      const manifest = {
        name: /<title>(.*)<\/title>/.exec(html)?.[1],
        start_url: "./index.html",
        display: "standalone",
        background_color: "#ffffff",
        icons: [{ src: /static\/res\/favicon[^"]+/.exec(html)?.[0], sizes: "any" }],
      };
      const styles = Object.keys(bundle).filter((name) => /\/(client|icons)-[^/]+\.css$/.test(name));
      const files = ["./index.html", ...filesWith(built, clientPart, shellPart, englishPart), ...styles];
      const version = built.find((file) => file.type === "chunk" && file.isEntry)?.fileName;
      const values = `const files = ${JSON.stringify(files)};\nconst version = ${JSON.stringify(version)};\n`;
      const worker = values + readFileSync("scripts/offlineWorker.js", "utf8");
      this.emitFile({ type: "asset", fileName: "manifest.webmanifest", source: JSON.stringify(manifest) });
      this.emitFile({ type: "asset", fileName: "offline-worker.js", source: worker });
    },
  };
}
