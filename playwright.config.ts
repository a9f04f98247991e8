import { defineConfig } from "@playwright/test";

export default defineConfig({
  testDir: "e2e",
  fullyParallel: true,
  // A browser keeps more than one core busy.
  workers: 6,
  // Long enough for a busy machine. Where everything fails, the first failures tell enough.
  timeout: 120_000,
  expect: { timeout: 20_000 },
  maxFailures: 10,
  retries: process.env.CI ? 2 : 0,
  reporter: [["list"]],
  // A trace costs a quarter of the time: a failed test gets one with its next try, or with `--trace on`.
  use: { trace: "on-first-retry", screenshot: "only-on-failure" },
});
