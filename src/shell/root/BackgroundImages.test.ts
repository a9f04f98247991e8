import { expect, test, vi } from "vitest";
import { SessionService } from "../../core/server/SessionService";
import { BackgroundImages } from "./BackgroundImages";

test("the first pattern that fits a path gives its picture; one that can't be read fits nothing", () => {
  const background = [
    { match: "([", urls: ["/bad.jpg"] },
    { match: "/latest$", urls: ["/latest.jpg"] },
    { match: "/", urls: ["/any.jpg"] },
  ];
  vi.spyOn(SessionService.Instance, "getNavigation").mockReturnValue({ background } as object);
  expect(BackgroundImages.background("/O/latest")?.background).toContain("/latest.jpg");
  expect(BackgroundImages.background("/O/schedule")?.background).toContain("/any.jpg");
});
