import { act, renderHook } from "@testing-library/react";
import { useState } from "react";
import { IntlProvider } from "react-intl";
import { expect, test } from "vitest";
import type { AdminTabProps } from "../../frame/AdminTabProps";
import { shownSource } from "./sourceText";
import { useSource } from "./useSource";

const view = { id: "1", options: '{"week":"monday"}' };

/** A draft as the frame keeps it, and the editor's side of it. */
function editing() {
  return renderHook(
    () => {
      const [state, setState] = useState({ record: view as Record<string, unknown>, fault: "" });
      const change: AdminTabProps["draft"]["change"] = (changes, fault = "") =>
        setState(({ record }) => ({ record: { ...record, ...changes }, fault }));
      const draft = { record: state.record, change } as unknown as AdminTabProps["draft"];
      return { ...state, change, editor: useSource({ view, draft }, { path: "options", language: "json" }) };
    },
    { wrapper: ({ children }) => <IntlProvider locale="en">{children}</IntlProvider> },
  ).result;
}

test("a document is stored without the spaces that it is edited with", () => {
  const hook = editing();
  act(() => hook.current.editor.change('{\n  "week": "sunday"\n}', 0));
  expect(hook.current.record.options).toBe('{"week":"sunday"}');
  act(() => hook.current.editor.change('{\n  "week": "monday"\n}', 0));
  expect(hook.current.record.options).toBe(view.options);
});

test("a document with errors stays as it is written, and can't be saved", () => {
  const hook = editing();
  act(() => hook.current.editor.change('{ "week": ', 2));
  expect(hook.current.record.options).toBe('{ "week": ');
  expect(hook.current.fault).toBe("2 Errors");
});

test("the editor begins anew only when somebody else changes its document", () => {
  const hook = editing();
  const { hash } = hook.current.editor;
  act(() => hook.current.editor.change('{"week":"sunday"}', 0));
  expect(hook.current.editor.hash).toBe(hash);
  // As a platform may write what was saved.
  act(() => hook.current.change({ options: '{"week": "sunday"}\n' }));
  expect(hook.current.editor.hash).toBe(hash);
  act(() => hook.current.change({ options: '{"week":"friday"}' }));
  expect(hook.current.editor).toMatchObject({ seed: '{"week":"friday"}' });
  expect(hook.current.editor.hash).not.toBe(hash);
});

test.each([
  { language: "json", seed: "{}" },
  { language: "lua", seed: "" },
] as const)("a new text in $language begins as one that works", ({ language, seed }) => {
  expect(shownSource({ id: "1" }, { path: "body", language })).toBe(seed);
});
