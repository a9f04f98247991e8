import type { Plugin } from "vite";

/** Gives every `import()` of the build to `importFetched`, which says why, in place of the bundler's own helper. */
export function fetchedImports(): Plugin {
  /** They are gone when the imports are written. */
  let onlyStyles: string[] = [];
  return {
    name: "fetched-imports",
    apply: "build",
    enforce: "pre",
    config: () => ({
      build: {
        modulePreload: {
          // The bundler leaves out the file itself where it stands alone.
          resolveDependencies: (file, others, { hostType }) =>
            hostType === "js" && !onlyStyles.includes(file) ? [...new Set([file, ...others])] : others,
        },
      },
    }),
    load: (id) =>
      id === "\0vite/preload-helper.js"
        ? 'export { importFetched as __vitePreload } from "/src/core/start/importFetched.ts";'
        : undefined,
    generateBundle(_options, bundle) {
      onlyStyles = Object.values(bundle).flatMap((file) =>
        file.type === "chunk" && file.moduleIds.every((id) => id.endsWith(".css")) ? [file.fileName] : [],
      );
    },
  };
}
