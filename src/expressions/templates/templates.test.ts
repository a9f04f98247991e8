/*
 * Checks both ways of showing stored values: whole templates through TemplateRenderer.run, and
 * single formats through DisplayTransform. Tables pair an input with the text it must give, and
 * the template tables share one user and one data record. Further tests cover decimal marks inside
 * links, missing records, and random or deeply nested input.
 */
import fc from "fast-check";
import { beforeEach, describe, expect, test, vi } from "vitest";
import { spokenLanguage } from "../../core/support/platform/spokenLanguage";
import { DisplayTransform } from "./DisplayTransform";
import { TemplateRenderer } from "./TemplateRenderer";

const user = { id: "u", name: "Ann", address: { city: "Oslo" } };
/**
 * The types matter as much as the values: x is a number and text3 a text, which the strict "is"
 * tells apart, while blank and zero are present but falsy.
 */
const data = {
  nick: "Jo",
  blank: "",
  x: 5,
  text3: "3",
  kind: "b",
  zero: 0,
  share: 0.256,
  seconds: 3725,
  day: "2024-03-09",
  list: ["a", 1],
  sport: { label: "Cycling", value: "cycling", $schema: "simple" },
  firstName: "mary-ann o'neil",
  hours: "8-12.5",
  course: "C++ 佐々木_XMLParser 5.5 km/h",
};

// A template with a fault is reported to the console, and many cases here are faults on purpose.
beforeEach(() => {
  vi.spyOn(console, "error").mockImplementation(() => {});
});

describe("templates", () => {
  // Undefined stands for a fault anywhere in the template, "" for one that was read but had
  // nothing to show. In "{(x > 9 or kind is 'b') and true ? nick|upper :'none'}", 5 > 9 is false,
  // kind makes the parentheses true, and "Jo" becomes "JO".
  test.each([
    ["", undefined],
    ["plain, with punctuation: 3 > 2", "plain, with punctuation: 3 > 2"],
    ["Hi {first, nick}", "Hi Jo"],
    ["Hi {blank, nick}", "Hi "],
    ["{user.name} {user.address.city}", "Ann Oslo"],
    ["{opts.x}{values.x}{data.x}", "555"],
    ["{list}", "a,1"],
    ["{sport}", "Cycling"],
    ["{missing}", ""],
    ["{zero|numeral:0.00}", ""],
    ["{x|numeral:0.00} kg", "5.00 kg"],
    ["{x | numeral : 0.0 }", "5.0"],
    ["{x|numeral:0,0}", undefined],
    ["{day|date}", "Mar 9, 2024"],
    ["{day|date:MMM D YYYY}", "Mar 9 2024"],
    ["{nick|date}{nick|age}", ""],
    ["{seconds|time}", "1:02:05"],
    ["{share|percent}", "26%"],
    ["{nick|upper} {user.name|capitalize}", "JO Ann"],
    ["{firstName|upper}", "MARY ANN O'NEIL"],
    ["{course|upper}", "C++ 佐々木 XML PARSER 5.5 KM/H"],
    ["{hours|timeRange}", "8:00-12:30pm"],
    ["{x|unknown}", ""],
    ["{x >= 3 ? 'big' : 'small'}", "big"],
    ["{x is 3 ? 'three' : 'other'}", "other"],
    ["{text3 is 3 ? 'number' : 'text'}", "text"],
    ["{kind in ['a', 'b', 'c'] ? 'yes' : 'no'}", "yes"],
    ["{(x > 9 or kind is 'b') and true ? nick|upper :'none'}", "JO"],
    ["{nick exists ? nick : 'nobody'}", "Jo"],
    ["{blank empty ? 'nobody' : blank}", "nobody"],
    ["{zero exists ? 'some' : 'none'}", "some"],
    ["{name }", "direct"],
    ["{date:YYYY}", "direct"],
    ["a ^ b", undefined],
    ["a } b", undefined],
    ["a {", undefined],
  ])("%j → %j", (template, text) => {
    expect(TemplateRenderer.run(template, user, data)).toBe(text);
  });

  test("a number is written as its reader does, but in a link as its address needs it", () => {
    // The language is shared by the tests of this file, so it has to be set back at the end.
    spokenLanguage.code = "de";
    // An address begins at "](" or "://" and ends at the closing parenthesis. The second link has
    // no "://", so there "](" alone has to keep the point.
    const link = "{lat} km: [Map](https://maps.test/?q={lat},{lng}), {lat} ([here](/map?at={lat})) {lat}";
    expect(TemplateRenderer.run(link, user, { lat: 52.5, lng: 13.25 })).toBe(
      "52,5 km: [Map](https://maps.test/?q=52.5,13.25), 52,5 ([here](/map?at=52.5)) 52,5",
    );
    // Here the quotation mark ends the address, so the same number gets its comma again in the
    // link's text.
    const html = '<a href="https://maps.test/?q={lat}">{lat} km</a>';
    expect(TemplateRenderer.run(html, user, { lat: 52.5 })).toBe(
      '<a href="https://maps.test/?q=52.5">52,5 km</a>',
    );
    spokenLanguage.code = "en";
  });

  test("missing records leave their placeholders empty", () => {
    // Square brackets outside a placeholder are plain text and remain.
    expect(TemplateRenderer.run("[{user.name}{x}]")).toBe("[]");
  });

  test("random texts neither crash nor hang", () => {
    // Pieces of the grammar itself get deeper into the rules than arbitrary letters, which mostly
    // fail early or are plain text.
    const fragments = fc.constantFrom(
      ..."{ } | : ? x user.name 'a' 3 is in [ ] , and ( ) exists date ^".split(" "),
      " ",
    );
    const text = fc.oneof(
      fc.string(),
      fc.array(fragments, { maxLength: 60 }).map((parts) => parts.join("")),
    );
    // Faults are caught within run, so this fails only if an error escapes it. `void` drops the
    // text, since a property answers with a boolean or nothing.
    fc.assert(
      fc.property(text, (template) => void TemplateRenderer.run(template, user, data)),
      { numRuns: 3000 },
    );
    // Openings that are never closed, 3000 deep, try the recursion and the repeated attempts of
    // the rules.
    for (const part of ["{", "{(", "(x is 3 and ", "{x,", "{x in [a,", "{x is 3 ? "]) {
      TemplateRenderer.run(`{${part.repeat(3000)}`, user, data);
    }
  });
});

describe("display transforms", () => {
  // Only the first hyphen gives way, "upper" keeps them all, and 0 counts as no value.
  test.each([
    ["full-time-job", "capitalize", "Full time-job"],
    ["full-time-job", "de-kebab", "full time-job"],
    ["full-time-job", "upper", "FULL-TIME-JOB"],
    ["as-is", "other", "as-is"],
    [5, "upper", 5],
    [0, "upper", undefined],
  ])("%j as %s → %j", (value, kind, shown) => {
    expect(DisplayTransform.transformDisplay(value, kind)).toBe(shown);
  });

  // A stored text may carry its number in front: "3 glasses" gives 3.00, while "a few" has none
  // and stands as typed. For "minutes" the last three characters go: "1:02:05" becomes "1:02".
  test.each([
    ["{numeral:0.0}", "12.34", "12.3"],
    ["{numeral:0.0}", "70,5", "70.5"],
    ["{numeral:0.00}", "3 glasses", "3.00"],
    ["{numeral:0.00}", "a few", "a few"],
    ["numeral", 12345, "12,345"],
    ["{abs:0}", -3, "3"],
    ["{time}", 125, "2:05"],
    ["{time}", 3725, "1:02:05"],
    ["{time:minutes}", 125, "2"],
    ["{time:minutes}", 3725, "1:02"],
    ["{status}", "ACTIVE", "Active"],
    ["{date:HH:mm}", "2024-03-09T08:30", "08"],
    ["{date:ll}", undefined, ""],
    ["{date:ll}", "no date", ""],
    ["{value}", "x", "x"],
  ])("%s of %j → %j", (spec, value, shown) => {
    expect(DisplayTransform.applyFormat(spec, value)).toBe(shown);
  });

  test("columns name their format beside the path", () => {
    // The path in front isn't used for formatting; without a format name the value comes back
    // unchanged, still a number.
    expect(DisplayTransform.applyWithFields(["total", "numeral", "0.00"], 2)).toBe("2.00");
    expect(DisplayTransform.applyWithFields(["total"], 2)).toBe(2);
    expect(DisplayTransform.applyWithFields("total", 2)).toBe(2);
  });
});
