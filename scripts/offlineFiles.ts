/** The web manifests and the offline worker that belong to both builds. No page registers the worker by itself. */
import { readFileSync } from "node:fs";
import type { Plugin } from "vite";
import { readBuildSettings } from "../build-settings.ts";
import { clientPart, englishPart, filesWith, shellPart } from "./startFiles.ts";

export function offlineFiles(): Plugin {
  return {
    name: "offline-files",
    apply: "build",
    enforce: "post",
    async generateBundle(_options, bundle) {
      const built = Object.values(bundle);
      // The client's own table, which reads the settings that the build puts into its code.
      const settings = readBuildSettings(process.env);
      Object.assign(globalThis, { __BUILD_SETTINGS__: settings });
      const { editions, lookOf } = await import("../src/core/support/brand/editions.ts");
      // The page asks for the first, until it knows from its host which edition it is.
      const first = ["manifest", bundle["phone.html"] ? settings.BRAND : "lumaro"] as const;
      for (const [file, edition] of [first, ...Object.keys(editions).map((key) => [key, key] as const)]) {
        const manifest = {
          name: editions[edition]?.name,
          start_url: "./index.html",
          display: "standalone",
          background_color: "#ffffff",
          icons: [{ src: `static/res/${lookOf(edition).icon}`, sizes: "any" }],
        };
        const fileName = `${file}.webmanifest`;
        this.emitFile({ type: "asset", fileName, source: JSON.stringify(manifest) });
      }
      const styles = Object.keys(bundle).filter((name) => /\/icons-[^/]+\.css$/.test(name));
      const files = ["./index.html", ...filesWith(built, clientPart, shellPart, englishPart), ...styles];
      const version = built.find((file) => file.type === "chunk" && file.isEntry)?.fileName;
      const values = `const files = ${JSON.stringify(files)};\nconst version = ${JSON.stringify(version)};\n`;
      const worker = values + readFileSync("scripts/offlineWorker.js", "utf8");
      this.emitFile({ type: "asset", fileName: "offline-worker.js", source: worker });
    },
  };
}
