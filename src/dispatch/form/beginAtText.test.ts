import { expect, test } from "vitest";
import { beginAtText } from "./beginAtText";

test.each([
  { pressed: "button", begun: "note" },
  { pressed: "text", begun: "text" },
])(
  "a form that was chosen in a menu begins once that is closed, where $pressed has the focus: $begun",
  async ({ pressed, begun }) => {
    document.body.innerHTML = `
    <div role="dialog" aria-hidden="true">
      <button id="button"></button>
      <form><input type="text" disabled /><button class="MuiToggleButton-root"></button><input type="text" id="note" /></form>
      <textarea id="text"></textarea>
    </div>`;
    const end = beginAtText(document.querySelector("form"));
    expect(document.activeElement).toBe(document.body);
    document.querySelector("[aria-hidden]")!.removeAttribute("aria-hidden");
    document.getElementById(pressed)!.focus();
    await new Promise((resolve) => setTimeout(resolve));
    expect(document.activeElement?.id).toBe(begun);
    end?.();
  },
);
