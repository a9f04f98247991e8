import { expect, test, vi } from "vitest";
import { fakePlatform } from "../../core/server/fakePlatform";
import { fakeSession } from "../../core/server/fakeSession";
import { currentContext } from "../../core/support/records/currentContext";
import { fakeDispatchPage } from "../service/fakeDispatchPage";
import { DataExporter } from "./DataExporter";

test("an export goes on in the org in which it began", async () => {
  fakeSession("web");
  vi.stubGlobal("URL", Object.assign(URL, { createObjectURL: () => "blob:x", revokeObjectURL() {} }));
  const asked: unknown[] = [];
  const answer = (name: "dispatches" | "users") => (request: { variables: Record<string, unknown> }) => {
    asked.push(request.variables.org);
    currentContext.orgId = "other";
    const hasNextPage = !request.variables.after;
    const pageInfo = { count: 1, hasNextPage, endCursor: hasNextPage ? "c1" : "c2" };
    return { [name]: { ...fakeDispatchPage("d1"), pageInfo } };
  };
  fakePlatform({ dispatchData: answer("dispatches"), adminUsers: answer("users") });
  await DataExporter.dispatchExport("all", "csv");
  currentContext.orgId = "o1";
  await DataExporter.userExport("all users", "csv");
  expect(asked).toEqual(["o1", "o1", "o1", "o1"]);
});
