import { beforeEach, expect, test } from "vitest";
import { fakeSession } from "../server/fakeSession";
import { Refusal } from "../server/Refusal";
import { draftPictures, unknownPictures, withoutPictures, withPictures } from "./wikiPictures";

const [lake, hill] = ["iVBORw0KGgo+/A==", "R0lGODlh"].map((data) => `data:image/png;base64,${data}`);

beforeEach(() => {
  fakeSession();
});

test("pictures leave a text for short names, and come back as they were", async () => {
  const text = `<p><img src="${lake}" width="90"> and <img src="${hill}"> picture:1-1</p>`;
  const short = withoutPictures(text);
  expect(short).not.toContain("base64");
  expect(short).toContain(`<img src="${withoutPictures(lake)}" width="90">`);
  expect(withPictures(short)).toBe(text);
  expect(unknownPictures(short)).toEqual([]);
  await draftPictures.find([short, undefined]);
});

test("a name without its picture is never stored", async () => {
  for (const text of ['<img src="picture:ab-12">', '{"insert":{"image":"picture:ab-12"}}'])
    await expect(draftPictures.find([text])).rejects.toThrow(Refusal);
});
