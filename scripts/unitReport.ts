import { mkdirSync, writeFileSync } from "node:fs";
import type { SerializedError } from "vitest";
import type { Reporter, TestModule } from "vitest/node";

/** Leaves for `npm test` what passed and what did not, errors beside the tests included. */
export default class UnitReport implements Reporter {
  onTestRunEnd(files: readonly TestModule[], errors: readonly SerializedError[]) {
    const tests = files.flatMap((file) => [...file.children.allTests()]);
    const faults = [
      ...files.flatMap((file) => file.errors().map(({ message }) => `${file.relativeModuleId} ${message}`)),
      ...tests
        .filter((test) => test.result().state === "failed")
        .map((test) => [test.project.name, test.module.relativeModuleId, test.fullName].join(" ").trim()),
      ...errors.map(({ message, VITEST_TEST_PATH: path }) => `${path ?? "unit tests"} ${message}`),
    ];
    const passed = tests.filter((test) => test.result().state === "passed").length;
    mkdirSync(".cache", { recursive: true });
    writeFileSync(".cache/unit-tests.json", JSON.stringify({ passed, faults }));
  }
}
