import { act, render, screen } from "@testing-library/react";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { NativeBridge } from "../device/NativeBridge";
import { LocalStore } from "../support/storage/LocalStore";
import { AppContext } from "./AppContext";
import { OrgSession } from "./OrgSession";
import { signedOut } from "./sessionEvents";
import { themeSlot } from "./themeSlot";
import { useAppContext, useOrgSession } from "./useSession";

const stored = (key: string) => LocalStore.Instance.getOrgItem(key);
const themes = () => [OrgSession.theme, OrgSession.header] as unknown[];

function Title() {
  return (
    <h1>
      {useAppContext().orgTitle} in {String(useOrgSession().header)}
    </h1>
  );
}

beforeEach(() => {
  themeSlot.fill({ createTheme: (primary, secondary) => `${primary} ${secondary}` as never, asText: String });
});

afterEach(() => act(() => signedOut.send()));

test("an org without colours is grey", () => {
  OrgSession.start({ id: "o1", name: "One" });
  const { primaryColor, secondaryColor, headerColor, navColor, fontColor, imageColor, role } = AppContext;
  expect({ primaryColor, secondaryColor, headerColor, navColor, fontColor, imageColor, role }).toEqual({
    primaryColor: "#888",
    secondaryColor: "#BBB",
    headerColor: "#888",
    navColor: "#666",
    fontColor: "primary",
    imageColor: "white",
    role: "user",
  });
  expect([AppContext.orgTitle, ...themes()]).toEqual(["One", "#888 #BBB", "#888 #BBB"]);
});

test("a colour that is no hex value is kept for the screens, and themes and storage do without it", () => {
  vi.useFakeTimers();
  const statusBar = vi.spyOn(NativeBridge, "setStatusBarColor").mockImplementation(() => {});
  OrgSession.start({
    id: "o1",
    primaryColor: "teal",
    secondaryColor: "#123456",
    headerColor: "#abcdef",
    imageColor: "dark",
    fontColor: "light",
  });
  expect(AppContext.primaryColor).toBe("teal");
  expect(themes()).toEqual(["#888 #123456", "#abcdef #123456"]);
  expect(["primaryColor", "secondaryColor", "colorTheme"].map(stored)).toEqual([
    "#abcdef",
    "#123456",
    "dark",
  ]);
  vi.runAllTimers();
  expect(statusBar).toHaveBeenCalledWith("#abcdef", true);
});

test.each([
  { value: "lumaro", shown: "white" },
  { value: "hobrix", shown: "white" },
  { value: "", shown: "white" },
  { value: "color", shown: "color" },
])("image colour '$value' is shown as $shown", ({ value, shown }) => {
  OrgSession.start({ id: "o1", imageColor: value });
  expect(AppContext.imageColor).toBe(shown);
});

test.each([
  { value: "secondary", shown: "secondary" },
  { value: "#fff", shown: "#fff" },
  { value: "dark", shown: "primary" },
  { value: "red}input[value^=a]{background:url(//x.yz/a)", shown: "primary" },
])("font colour '$value' is shown as $shown", ({ value, shown }) => {
  OrgSession.start({ id: "o1", fontColor: value });
  expect(AppContext.fontColor).toBe(shown);
});

test("the date of a program stays when its context is cleared", () => {
  AppContext.saveProgramContext({ day: 3 }, "2024-05-01");
  AppContext.clearProgramContext();
  expect([AppContext.getProgramContext(), AppContext.getProgramDate()]).toEqual([undefined, "2024-05-01"]);
});

test("components draw again when the org changes", () => {
  render(<Title />);
  act(() => OrgSession.start({ id: "o1", displayName: "North", headerColor: "#111" }));
  expect(screen.getByRole("heading").textContent).toBe("North in #111 #BBB");
  act(() => OrgSession.start({ id: "o2", displayName: "South", headerColor: "#222" }));
  expect(screen.getByRole("heading").textContent).toBe("South in #222 #BBB");
});
