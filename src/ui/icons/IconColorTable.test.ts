/*
 * Checks the lookups of IconColorTable against literal classes and colours: how names resolve,
 * when a fallback applies, how older classes are replaced and how many entries the tables hold.
 */
import { expect, test } from "vitest";
import { IconColorTable } from "./IconColorTable";

test.each([
  ["star", "fa ss-standard ss-star"],
  ["mail", "fa fa-envelope-open"],
  ["bell", "far fa-bell"],
  ["circle-blank", "far fa-circle-o"],
  ["rocket-launch", "far fa-rocket-launch"],
  ["far fa-bell", "far fa-bell"],
  ["bell text-danger position-fixed vw-100 vh-100", "far fa-bell text-danger"],
  ["flaticon-yoga-mat", "flaticon-yoga-mat"],
  ["sofa-bed", "sofa-bed"],
  ["none", undefined],
  [undefined, undefined],
])("the icon %s has the class %s", (name, iconClass) => {
  // "sofa-bed" has "fa-" inside the word, which is enough for it to pass as a class and get no
  // prefix.
  expect(IconColorTable.iconClass(name)).toBe(iconClass);
});

test("a fallback stands in only for unknown names", () => {
  expect(IconColorTable.Instance.iconClass("nowhere", "fal fa-question")).toBe("fal fa-question");
  expect(IconColorTable.Instance.iconClass("star", "fal fa-question")).toBe("fa ss-standard ss-star");
  expect(IconColorTable.colorHex(undefined, "#123")).toBe("#123");
  expect(IconColorTable.colorHex("teal", "#123")).toBe("#1693A5");
  expect(IconColorTable.colorHex("#12a4e6")).toBe("#12a4e6");
});

test("older classes lead to today's", () => {
  // The array's map calls alias detached from its class, so alias must work without "this".
  expect(["far fa-star-o", "far fa-user", "far fa-clock-o", "ss-users"].map(IconColorTable.alias)).toEqual([
    "far fa-star",
    "far fa-user",
    "fas fa-clock",
    "far fa-users",
  ]);
});

test("the tables are whole", () => {
  // The count includes "none", a key that iconClass answers with undefined.
  expect(IconColorTable.Instance.iconNames()).toHaveLength(236);
  expect(IconColorTable.Instance.colorNames()).toHaveLength(55);
});
