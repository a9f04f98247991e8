import { configure, screen } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { useState } from "react";
import { beforeAll, expect, test } from "vitest";
import { PlatformTarget } from "../../core/support/platform/nativeShell";
import { Platform } from "../../core/support/platform/Platform";
import { renderWithTexts } from "../../locales/renderWithTexts";
import OptionSheetField, { type OptionSheetProperty } from "./OptionSheetField";

beforeAll(() => Platform.initialize(PlatformTarget.Web));

configure({ asyncUtilTimeout: 10_000 });

const source = [
  { value: "good", display: "Good" },
  { value: "tired", display: "Tired" },
  { value: 0, display: "No idea" },
];

type OwnerProps = {
  first?: unknown;
  capture?: OptionSheetProperty["$capture"];
  onReport: (value: unknown) => void;
};

function Owner({ first, capture, onReport }: OwnerProps) {
  const [value, setValue] = useState(first);
  return (
    <OptionSheetField
      component={{ title: "Mood", $data: { source }, $capture: capture }}
      value={value}
      document={{ score: 3 }}
      onChange={(next) => {
        onReport(next);
        setValue(next);
      }}
    />
  );
}

function open(first?: unknown, capture?: OptionSheetProperty["$capture"]) {
  const reports: unknown[] = [];
  renderWithTexts(<Owner first={first} capture={capture} onReport={(value) => reports.push(value)} />);
  return { reports, user: userEvent.setup() };
}

test("a chosen option stands until somebody takes it back; a look at the sheet changes nothing", async () => {
  const { reports, user } = open();
  await user.click(screen.getByRole("button", { name: /Click to choose/ }));
  await user.click(screen.getByRole("button", { name: "Tired" }));
  await user.click(await screen.findByRole("button", { name: "Tired" }));
  await user.keyboard("{Escape}");
  expect(reports).toEqual(["tired"]);
  await user.click(await screen.findByRole("button", { name: "Tired" }));
  await user.click(screen.getByRole("button", { name: "No choice" }));
  expect(reports).toEqual(["tired", undefined]);
});

test("the first rule that holds gives a new record its value", () => {
  const auto = [
    { rule: "#score is 9", value: "good" },
    { rule: "", value: "tired" },
    { rule: "", value: "good" },
  ];
  expect(open(undefined, { auto }).reports).toEqual(["tired"]);
  expect(open("good", { auto }).reports).toEqual([]);
  expect(open(undefined, { auto: [{ value: "rested" }] }).reports).toEqual(["rested"]);
});

test("0 is a choice like others", async () => {
  const { reports, user } = open(0, { auto: [{ rule: "", value: "good" }] });
  expect(reports).toEqual([]);
  await user.click(screen.getByRole("button", { name: "No idea" }));
  await user.click(await screen.findByRole("button", { name: "No choice" }));
  expect(reports).toEqual([undefined]);
});

test("a stored choice that is read-only can't be opened", async () => {
  const { user } = open("good", { readonly: true });
  await user.click(screen.getByRole("button", { name: "Good" }));
  expect(screen.queryByRole("dialog")).toBeNull();
});
