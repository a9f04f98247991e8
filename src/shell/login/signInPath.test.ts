import { expect, test } from "vitest";
import { addressAskedFor, signInPath } from "./signInPath";

test.each(["/about", "/o1/page/home?tab=a&b=ä"])("a sign-in leads back to %s", (address) => {
  expect(addressAskedFor(new URL(signInPath(address), "https://x.test").search)).toBe(address);
});

test.each(["//x.test", "/\\x.test", "/\t/x.test", "/.//x.test", "https://x.test", "javascript:alert(1)", ""])(
  "a link to the sign-in can't lead on to %j",
  (address) => {
    expect(addressAskedFor(`?from=${encodeURIComponent(address)}`)).toBeUndefined();
  },
);
