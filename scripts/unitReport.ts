/*
 * Vitest hands over the planned files at the start and their results at the end; comparing the two
 * shows which files never finished, and the outcome becomes JSON that scripts/test.mjs takes as it
 * is.
 */
import { mkdirSync, writeFileSync } from "node:fs";
import { relative } from "node:path";
import type { SerializedError } from "vitest";
import type { Reporter, TestModule, TestSpecification } from "vitest/node";

/**
 * A module still in one of these states at the end of the run has no result to count.
 */
const unfinished = new Set(["queued", "pending"]);

/** Leaves for `npm test` what passed and what did not, errors beside the tests included. */
export default class UnitReport implements Reporter {
  private asked: readonly TestSpecification[] = [];

  onTestRunStart(asked: readonly TestSpecification[]) {
    this.asked = asked;
  }

  onTestRunEnd(files: readonly TestModule[], errors: readonly SerializedError[]) {
    const tests = files.flatMap((file) => [...file.children.allTests()]);
    // A process that dies takes the file along that it was at.
    const lost = this.asked.filter(({ testModule }) => !testModule || unfinished.has(testModule.state()));
    const faults = [
      ...lost.map(({ project, moduleId }) => `${project.name} ${relative("", moduleId)} was not finished`),
      ...files.flatMap((file) => file.errors().map(({ message }) => `${file.relativeModuleId} ${message}`)),
      ...tests
        .filter((test) => test.result().state === "failed")
        .map((test) => [test.project.name, test.module.relativeModuleId, test.fullName].join(" ").trim()),
      ...errors.map(({ message, VITEST_TEST_PATH: path }) => `${path ?? "unit tests"} ${message}`),
    ];
    // Skipped tests are in neither number, so passed and faults may add up to less than all tests.
    const passed = tests.filter((test) => test.result().state === "passed").length;
    mkdirSync(".cache", { recursive: true });
    // Path and keys must match scripts/test.mjs, which counts a missing file as 0 passed.
    writeFileSync(".cache/unit-tests.json", JSON.stringify({ passed, faults }));
  }
}
