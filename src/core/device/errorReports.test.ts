import { captureMessage, flush } from "@sentry/browser";
import { expect, test, vi } from "vitest";
import { reportErrors, withoutPins } from "./errorReports";

test("a report holds no PIN of a sign-in link", () => {
  const link = "https://x.yz/session/ann%40x.yz/123456";
  const report = withoutPins({
    type: undefined,
    message: `Failed at "${link}"`,
    request: { url: `${link}?a=1`, headers: { Referer: link } },
    breadcrumbs: [{ category: "navigation", data: { from: "#/session/ann@x.yz/123456", to: "/" } }],
  });
  const masked = "https://x.yz/session/...";
  expect(report).toMatchObject({
    message: `Failed at "${masked}"`,
    request: { url: `${masked}?a=1`, headers: { Referer: masked } },
    breadcrumbs: [{ category: "navigation", data: { from: "#/session/...", to: "/" } }],
  });
});

test("a report doesn't have its receiver note the person's internet address", async () => {
  const send = vi.fn(async (_address: string, _report: RequestInit) => new Response());
  vi.stubGlobal("fetch", send);
  reportErrors("https://key@reports.example/1");
  captureMessage("Failed");
  await flush();
  expect(String(send.mock.calls[0]![1].body)).toContain('"infer_ip":"never"');
});
