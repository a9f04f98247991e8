import { act, configure, screen } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { expect, test, vi } from "vitest";
import { fakePlatform } from "../../core/server/fakePlatform";
import { SessionService } from "../../core/server/SessionService";
import { sessionChanges } from "../../core/server/sessionChanges";
import { renderWithTexts } from "../../locales/renderWithTexts";
import RunScriptScreen from "./RunScriptScreen";
import { fromDefaults, isComplete } from "./ScriptOptions";

configure({ asyncUtilTimeout: 5000 });

test.each([
  { of: "no parameters", params: [], canRun: true },
  { of: "an empty text", params: [{ name: "a" }], canRun: false },
  { of: "an empty list", params: [{ name: "a", capture: "checkbox", default: [] }], canRun: false },
  { of: "a number", params: [{ name: "a", capture: "numeric", default: 0 }], canRun: true },
  { of: "a yes or no that shows no", params: [{ name: "a", capture: "boolean" }], canRun: true },
  { of: "a help text", params: [{ name: "a", capture: "help" }], canRun: true },
])("a script with $of can run at once: $canRun", ({ params, canRun }) => {
  expect(isComplete(params, fromDefaults(params))).toBe(canRun);
});

test("what the server refuses is said and can be sent again, and the next run begins anew", async () => {
  const platform = fakePlatform({
    invokeScript: ({ variables }: { variables: { jsonParams: string } }) => ({
      invokeScript: {
        result: variables.jsonParams.includes("Bob"),
        errorMsg: variables.jsonParams.includes("Bob") ? null : "Nobody has that name",
        resultMsg: null,
        finalValue: null,
        requestId: null,
      },
    }),
  });
  const opts = SessionService.Instance.setNavigationOptions({
    script: "greet",
    title: "Greet somebody",
    params: [
      { name: "who", title: "Whom?" },
      "nonsense",
      { name: "times", title: "How often?", capture: "numeric", default: 2 },
      { name: "loud", capture: "boolean", default: true },
    ],
  });
  const user = userEvent.setup();
  renderWithTexts(<RunScriptScreen opts={opts} />);
  await user.type(await screen.findByLabelText("Whom?"), "B");
  await user.type(screen.getByLabelText("How often?"), "x");
  await user.click(screen.getByRole("button", { name: "Send" }));
  expect(platform.named("invokeScript")).toEqual([]);
  await user.type(screen.getByLabelText("How often?"), "{Backspace}");
  await user.click(screen.getByRole("button", { name: "Send" }));
  expect((await screen.findByRole("alert")).textContent).toBe("Nobody has that name");

  await user.type(screen.getByLabelText("Whom?"), "ob");
  await user.click(screen.getByRole("button", { name: "Failed" }));
  await user.click(await screen.findByRole("button", { name: "Another" }));
  expect(screen.getByLabelText<HTMLInputElement>("Whom?").value).toBe("");
  expect(platform.named("invokeScript").map(({ variables }) => JSON.parse(variables.jsonParams))).toEqual([
    { who: "B", times: 2, loud: true },
    { who: "Bob", times: 2, loud: true },
  ]);
});

test("an admin who changes the menu takes away nothing that somebody is filling in", async () => {
  const options = vi.spyOn(SessionService.Instance, "getNavigationOptions");
  const change = (entry: object) => {
    options.mockReturnValue(entry);
    act(() => sessionChanges.announce());
  };
  const script = (title: string) => ({ script: "plan", params: [{ name: "weeks", title }] });
  options.mockReturnValue(script("How many?"));
  const { rerender } = renderWithTexts(<RunScriptScreen opts="/O/script/plan/s1" />);
  await userEvent.type(await screen.findByLabelText("How many?"), "7");
  change(script("How many weeks?"));
  expect(screen.getByLabelText<HTMLInputElement>("How many weeks?").value).toBe("7");
  change({ script: "greet", title: "Greet somebody" });
  expect(screen.getByRole<HTMLInputElement>("textbox").value).toBe("7");
  rerender(<RunScriptScreen opts="/O/script/greet/s1" />);
  screen.getByRole("heading", { name: "Greet somebody" });
});
