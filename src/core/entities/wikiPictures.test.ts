import { expect, test } from "vitest";
import { shortAddress, withoutPictures, withPictures } from "./wikiPictures";

test("pictures that a page has leave its text, and come back as they were", () => {
  const [lake, hill] = ["iVBORw0KGgo+/A==", "R0lGODlh"].map((data) => `data:image/png;base64,${data}`);
  const text = `<p><img src="${lake}" width="90"> and <img src="${hill}"> picture:1-1</p>`;
  const short = withoutPictures(text)!;
  expect(short).not.toContain("base64");
  expect(short).toContain(`<img src="${shortAddress(lake)}" width="90">`);
  expect(withPictures(short)).toBe(text);
  expect(shortAddress("data:image/png;base64,bmV3")).toBe("data:image/png;base64,bmV3");
});
