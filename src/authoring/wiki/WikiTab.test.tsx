import { act, fireEvent, render, screen, waitFor } from "@testing-library/react";
import Quill from "quill";
import { IntlProvider } from "react-intl";
import { expect, test, vi } from "vitest";
import type { AdminTabProps } from "../../admin/frame/AdminTabProps";
import { fakeSession } from "../../core/server/fakeSession";
import WikiTab from "./WikiTab";

test("what is typed during a save stays, however the platform writes the document", async () => {
  fakeSession("web");
  const tab = (document: string) => {
    const record = { id: "1", document, display: "<p>Hello</p>" };
    const props = { view: record, draft: { record, change: () => {} } } as unknown as AdminTabProps;
    return (
      <IntlProvider locale="en">
        <WikiTab {...props} />
      </IntlProvider>
    );
  };
  const { container, rerender } = render(tab('{"ops":[{"insert":"Hello\\n"}]}'));
  const editor = () => container.querySelector(".ql-editor");
  await waitFor(() => expect(editor()?.textContent).toBe("Hello"));
  const quill = Quill.find(container.querySelector(".ql-container")!) as Quill;
  act(() => void quill.insertText(5, " world", "user"));
  rerender(tab('{"ops": [{"insert": "Hello\\n"}]}'));
  expect(editor()?.textContent).toBe("Hello world");
});

test("its tab leads into the text also when it is open, and whoever holds Enter writes no lines", async () => {
  fakeSession("web");
  vi.stubGlobal("matchMedia", () => ({ matches: false }));
  const record = { id: "2", display: "<p>Hello</p>" };
  render(
    <IntlProvider locale="en">
      <button type="button" role="tab" aria-selected ref={(tab) => tab?.focus()} />
      <div role="tabpanel">
        <WikiTab {...({ view: record, draft: { record, change: () => {} } } as unknown as AdminTabProps)} />
      </div>
    </IntlProvider>,
  );
  const text = await screen.findByRole("textbox", { name: "Text" });
  expect(document.activeElement).toBe(text);
  const tab = screen.getByRole("tab");
  tab.focus();
  fireEvent.click(tab);
  expect(document.activeElement).toBe(text);
  fireEvent.keyDown(text, { key: "Enter", repeat: true });
  expect(text.children).toHaveLength(1);
  for (const repeat of [false, true]) expect(fireEvent.keyDown(text, { key: "a", repeat })).toBe(true);
});
