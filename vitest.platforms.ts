import { defineConfig } from "vitest/config";
import { allTraits } from "./sandbox/traits.ts";
import client from "./vite.config.ts";

/** Two at a time: that takes half as long, and still tells which of them does harm. Some do it only with others. */
const half = Math.ceil(allTraits.length / 2);
const pairs = allTraits
  .slice(0, half)
  .map((trait, at) => [trait, ...allTraits.slice(half + at, half + at + 1)]);
const platforms = [...pairs, allTraits];

/** What the client does with a real server, on platforms that answer otherwise. */
export default defineConfig({
  test: {
    projects: platforms.map((traits) => {
      const { test, ...shared } = client({ mode: "test", command: "serve" });
      const include = ["src/**/*.platform.test.ts"];
      return {
        ...shared,
        test: { ...test, name: traits.join(" "), env: { TRAITS: traits.join() }, include },
      };
    }),
  },
});
