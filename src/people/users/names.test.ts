import { createIntl } from "react-intl";
import { afterEach, expect, test, vi } from "vitest";
import { BrandConfig } from "../../core/support/brand/BrandConfig";
import { settings } from "../../core/support/platform/settings";
import { spokenLanguage } from "../../core/support/platform/spokenLanguage";
import { currentContext } from "../../core/support/records/currentContext";
import { LocalStore } from "../../core/support/storage/LocalStore";
import { UserService } from "./UserService";
import { UserTemplate } from "./UserTemplate";

const { fullName, createDisplayName, displayName, userName, firstInitial } = UserService;

function speak(language: string) {
  LocalStore.Instance.setGlobalItem("locale", language);
  spokenLanguage.code = language;
}

afterEach(() => {
  speak("en");
  Object.assign(settings, { SHORT_NAME_ORG_ID: "" });
  currentContext.orgId = undefined;
});

test("names follow the language, the edition and the org", () => {
  expect(fullName("anna", "SMITH")).toBe("Anna Smith");
  expect(fullName("ann", "LEE")).toBe("Ann Lee");
  expect(fullName("Jonas ", "Berg ")).toBe("Jonas Berg");
  expect(displayName("")).toBe("---");
  expect(displayName({ first: "Ann" })).toBe("Ann");
  expect(userName(undefined)).toBe("@---");
  expect(fullName("Ronald", "McDonald")).toBe("Ronald McDonald");
  expect(fullName("JP", "o'connor-lee")).toBe("JP O'Connor-Lee");
  expect(userName({ first: "anna", last: "de Wit" })).toBe("@AnnadeWit");
  expect(["", " ", "émile", "李"].map((first) => firstInitial({ first }))).toEqual(["?", "?", "E", "李"]);

  vi.spyOn(BrandConfig, "informalName").mockReturnValue(true);
  expect(createDisplayName("Anna", "Smith")).toBe("Anna S.");
  expect(createDisplayName("Anna", "Li")).toBe("Anna Li");
  speak("ja");
  expect(fullName("anna", "SMITH")).toBe("SMITHanna");
  expect(fullName("健", "佐々木")).toBe("佐々木健");
  expect(createDisplayName("Anna", "Smith")).toBe("SmithAnna");
});

test("one org shortens its members' last names", () => {
  const names = () => [displayName("mary ann smith"), displayName({ first: "MARY", last: "smith" })];
  currentContext.orgId = "other";
  expect(names()).toEqual(["mary ann smith", "Mary Smith"]);
  Object.assign(settings, { SHORT_NAME_ORG_ID: "short" });
  currentContext.orgId = "short";
  expect(names()).toEqual(["Mary S.", "Mary S."]);
});

const ann = {
  id: "a",
  first: "Ann",
  last: "Lee",
  email: 'a"b@c.test',
  mobile: "+14155550100",
  timezone: "America/New_York",
  gender: "other",
};
const intl = createIntl({ locale: "en", messages: { "gender.other": "In her words" } });
const attributes = [{ key: "club", source: "about.club.name" }];
const document = { about: { club: { name: "Blue" }, motto: "<b>On $& on</b>", score: 0, isNew: false } };

test.each([
  { template: ":last, :first", text: "Lee, Ann" },
  { template: ":first :lastInitial", text: "Ann L." },
  { template: ":timezone", text: "America/New York" },
  { template: ":email", text: '<a href="mailto:a&quot;b@c.test">a&quot;b@c.test</a>' },
  { template: ":mobile", text: '<a href="tel:+14155550100" target="_system">+1 415 555 0100</a>' },
  { template: ":gender", text: "other" },
  { template: ":gender", intl, text: "In her words" },
  { template: ":title", text: "" },
  { template: "{about.motto}", text: "----" },
  { template: "{about.motto}|{about.score}|{about.none}", document, text: "<b>On $& on</b>||----" },
  { template: "{about.isNew}", document, text: "false" },
  { template: "{club} {about.motto}", attributes, document, text: "Blue ----" },
])("the template $template gives $text", ({ template, text, ...rest }) => {
  expect(UserTemplate.templateAttribute(template, ann, rest.attributes, rest.document, rest.intl)).toBe(text);
});

test("what a user calls themselves is text: no markup, no further placeholders", () => {
  const user = { id: "b", first: "<img src=x>", last: ":email {about.motto}" };
  expect(UserTemplate.templateAttribute(":first|:last", user, undefined, document)).toBe(
    "&lt;img src=x&gt;|:email {about.motto}",
  );
  expect(UserTemplate.templateAttribute(":email", { id: "c" })).toBe("----");
});
