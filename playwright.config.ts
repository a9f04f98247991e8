import { defineConfig } from "@playwright/test";

export default defineConfig({
  testDir: "e2e",
  fullyParallel: true,
  workers: 4,
  // Long enough for a busy machine. Where everything fails, the first failures tell enough.
  timeout: 120_000,
  expect: { timeout: 20_000 },
  maxFailures: 10,
  retries: process.env.CI ? 2 : 0,
  reporter: [["list"]],
  use: { trace: "retain-on-failure", screenshot: "only-on-failure" },
});
