import { expect, test } from "vitest";
import { type ChoiceOption, SelectOptions } from "./SelectOptions";

const displays = (options: ChoiceOption[]) => options.map((option) => option.display);

test.each([
  { when: "a plain list keeps its order", props: { opts: ["pear", "apple"] }, shown: ["pear", "apple"] },
  {
    when: "`enum` of opts is sorted",
    props: { opts: { enum: ["pear", "apple"] } },
    shown: ["apple", "pear"],
  },
  { when: "`enum` goes before opts", props: { enum: ["b", "a"], opts: ["c"] }, shown: ["a", "b"] },
  {
    when: "sorting can be switched off",
    props: { enum: ["pear", "apple"], config: { sort: false } },
    shown: ["pear", "apple"],
  },
  {
    when: "numbers go from low to high, among words that stay where they were",
    props: { enum: ["Zoe", "10 km", "2.5", "-1", "5 km", "-5", "(none)", "2.25", "Ada"] },
    shown: ["(none)", "-5", "-1", "2.25", "2.5", "5 km", "10 km", "Ada", "Zoe"],
  },
  { when: "opts is a record without choices", props: { opts: { entity: "org" } }, shown: [] },
  {
    when: "labels pass through a transform, missing ones don't",
    props: { opts: ["", ["x", "full-time"]], config: { transform: "capitalize" } },
    shown: ["-- Not set --", "Full time"],
  },
])("choices when $when", ({ props, shown }) => {
  expect(displays(SelectOptions.getOptionsList(props))).toEqual(shown);
});

test("a choice that has nothing but a name is stored by it", () => {
  const opts = { enum: [{ display: "Evening" }, { display: "None", value: null }] };
  expect(SelectOptions.getOptionsList({ opts }).map(({ value }) => value)).toEqual(["Evening", null]);
});
