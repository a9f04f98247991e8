import { MenuItem, TextField, ThemeProvider } from "@mui/material";
import { act, fireEvent, screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import { PlatformTarget } from "../../core/support/platform/nativeShell";
import { Platform } from "../../core/support/platform/Platform";
import { renderWithTexts } from "../../locales/renderWithTexts";
import { ThemeBuilder } from "../../shell/root/ThemeBuilder";
import LinkPromptDialog from "../dialogs/LinkPromptDialog";
import EditorHeader from "../layout/EditorHeader";
import { Stopwatch } from "../stopwatch/Stopwatch";
import ActionMenuList from "./ActionMenuList";
import ActionSheet from "./ActionSheet";
import FloatingDial from "./FloatingDial";

beforeEach(() => {
  vi.spyOn(console, "log").mockImplementation(() => {});
  Platform.initialize(PlatformTarget.Web);
});

const press = (name: string) => fireEvent.click(screen.getByRole("button", { name }));

test("a row tells its owner first, then acts, and only once", () => {
  vi.useFakeTimers();
  const calls: string[] = [];
  const note = (call: string) => () => void calls.push(call);
  renderWithTexts(
    <ActionMenuList
      onClose={(id) => calls.push(`close ${id}`)}
      buttons={[
        { id: 7, label: "Pin", fn: note("pin") },
        { label: "Share", fn: note("share") },
        { label: "Hidden", condition: false },
      ]}
    />,
  );
  expect(screen.queryByText("Hidden")).toBeNull();
  press("Pin");
  press("Pin");
  press("Share");
  expect(calls).toEqual(["close 7", "pin"]);
  act(() => void vi.advanceTimersByTime(1500));
  press("Share");
  expect(calls.slice(2)).toEqual(["close ", "share"]);
});

test("a sheet closes without an id unless a row was chosen", () => {
  const close = vi.fn();
  const opts = { title: "Dispatch", cancelButton: "Cancel", buttons: [{ id: "pin", label: "Pin" }] };
  const { rerender } = renderWithTexts(<ActionSheet show opts={opts} close={close} />);
  press("Cancel");
  press("Close");
  press("Pin");
  expect(close.mock.calls).toEqual([[], [], ["pin"]]);
  rerender(<ActionSheet opts={opts} close={close} />);
  expect(screen.queryByText("Pin")).toBeNull();
});

test("an editor asks before it closes, if it should", () => {
  const close = vi.fn();
  renderWithTexts(<EditorHeader confirm title="Dispatch" close={close} />);
  press("Close");
  expect(close).not.toHaveBeenCalled();
  press("Keep editing");
  expect(screen.getByText("Dispatch")).toBeTruthy();
  press("Close");
  press("Close");
  expect(close).toHaveBeenCalledTimes(1);
});

test("the question whether to close stops no timer", () => {
  const timer = new Stopwatch();
  timer.start();
  renderWithTexts(<EditorHeader confirm timer={timer} />);
  press("Close");
  expect(timer.isRunning).toBe(true);
});

test("the link prompt reports an emptied label as absent", () => {
  const onSave = vi.fn();
  renderWithTexts(<LinkPromptDialog cycle="link" onSave={onSave} onCancel={() => {}} />);
  const type = (label: string, value: string) =>
    fireEvent.change(screen.getByLabelText(label), { target: { value } });
  expect((screen.getByRole("button", { name: "Ok" }) as HTMLButtonElement).disabled).toBe(true);
  type("Label", "x");
  type("Label", "");
  type("URL", "https://x.yz");
  press("Ok");
  expect(onSave).toHaveBeenCalledWith({ field: undefined, response: "https://x.yz" });
});

test("the end of a slow press that opens a select chooses nothing, unless the mouse has moved to a choice", () => {
  vi.useFakeTimers();
  const release = vi.fn();
  document.addEventListener("mouseup", release);
  const choose = vi.fn();
  renderWithTexts(
    <ThemeProvider theme={ThemeBuilder.defaultTheme()}>
      <TextField select label="Fruit" value="pear" onChange={({ target }) => choose(target.value)}>
        <MenuItem value="pear">Pear</MenuItem>
        <MenuItem value="plum">Plum</MenuItem>
      </TextField>
    </ThemeProvider>,
  );
  fireEvent.mouseDown(screen.getByRole("combobox"), { clientY: 100 });
  act(() => void vi.advanceTimersByTime(500));
  fireEvent.mouseUp(screen.getByRole("option", { name: "Plum" }), { clientY: 101 });
  expect(choose).not.toHaveBeenCalled();
  expect(release).toHaveBeenCalledOnce();
  fireEvent.mouseUp(screen.getByRole("option", { name: "Plum" }), { clientY: 140 });
  expect(choose).toHaveBeenCalledWith("plum");
});

test("the round button's shortcuts are read out only while it is open", () => {
  const dial = (open: boolean) => (
    <FloatingDial
      actions={[{ key: 1, title: "New post", onClick: () => {} }]}
      open={open}
      toggle={() => {}}
    />
  );
  const { rerender } = renderWithTexts(dial(true));
  const isRead = () => getComputedStyle(screen.getByText("New post")).visibility === "visible";
  expect(isRead()).toBe(true);
  rerender(dial(false));
  expect(isRead()).toBe(false);
});
