import { defineConfig } from "vitest/config";
import { allTraits } from "./sandbox/traits.ts";
import client from "./vite.config.ts";

/** What the client does with a real server, once for each way in which another platform answers. */
export default defineConfig({
  test: {
    projects: allTraits.map((trait) => {
      const { test, ...shared } = client({ mode: "test", command: "serve" });
      const include = ["src/**/*.platform.test.ts"];
      return { ...shared, test: { ...test, name: trait, env: { TRAITS: trait }, include } };
    }),
  },
});
