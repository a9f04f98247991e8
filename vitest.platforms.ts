import { defineConfig } from "vitest/config";
import { allTraits } from "./sandbox/traits.ts";
import client from "./vite.config.ts";

/** Three at a time: that takes a third, and still tells which of them do harm. Some do it only with others. */
const count = Math.ceil(allTraits.length / 3);
const groups = Array.from({ length: count }, (_, group) =>
  allTraits.filter((_trait, place) => place % count === group),
);
const platforms = [...groups, allTraits];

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
