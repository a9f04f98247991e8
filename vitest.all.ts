import { defineConfig } from "vitest/config";
import { allTraits } from "./sandbox/traits.ts";
import client from "./vite.config.ts";

/** Three at a time: that takes a third, and still tells which of them do harm. Some do it only with others. */
const count = Math.ceil(allTraits.length / 3);
const groups = Array.from({ length: count }, (_, group) =>
  allTraits.filter((_trait, place) => place % count === group),
);
const platforms = [...groups, allTraits];

/**
 * Test files share processes, with a page of their own each: that takes half the time. These take a process, as they
 * serve a platform, or put something in the place of the page's address, which real pages refuse.
 */
const apart = [
  "sandbox/**/*.test.ts",
  "src/**/*.platform.test.ts",
  "src/**/{BrandConfig,NativeBridge,followRelease}.test.ts",
];

const settingsOfClient = () => client({ mode: "test", command: "serve" });

/** Each project changes the settings that it gets. */
function project(name: string, settings: object = {}) {
  const { test, ...shared } = settingsOfClient();
  return { ...shared, test: { ...test, name, ...settings } };
}

/** All unit tests. Those of the client with a real server run again on platforms that answer otherwise. */
export default defineConfig({
  test: {
    // Projects can't say these two.
    onUnhandledError: settingsOfClient().test?.onUnhandledError,
    // Each file leaves some of its memory in use: beyond this, the next one gets a new process.
    vmMemoryLimit: "400MB",
    projects: [
      project("client", { exclude: apart, pool: "vmForks" }),
      project("apart", { include: apart }),
      // Projects begin in the order of their names. These wait most of their time: last, they would leave the cores idle.
      ...platforms.map((traits) =>
        project(`another platform: ${traits.join(" ")}`, {
          env: { TRAITS: traits.join() },
          include: ["src/**/*.platform.test.ts"],
        }),
      ),
    ],
  },
});
