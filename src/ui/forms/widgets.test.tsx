import { EditorView } from "@codemirror/view";
import { Accordion, AccordionSummary } from "@mui/material";
import { act, fireEvent, render, screen, waitFor, within } from "@testing-library/react";
import { beforeAll, describe, expect, onTestFinished, test, vi } from "vitest";
import { AttachmentRelationService } from "../../core/files/AttachmentRelationService";
import { FileUploadRegistry } from "../../core/files/FileUploadRegistry";
import { fakePlatform } from "../../core/server/fakePlatform";
import { Keyboard } from "../../core/start/Keyboard";
import { PlatformTarget } from "../../core/support/platform/nativeShell";
import { Platform } from "../../core/support/platform/Platform";
import { FieldKind } from "./FieldKind";
import type { FieldSpec } from "./FieldSpec";
import { openForm } from "./formHarness";
import { typedJson } from "./structured/brokenJson";
import { guessedTimeZone } from "./TimeZoneSelect";
import { TimeZoneTable } from "./TimeZoneTable";
import { whenSettled } from "./whenSettled";

beforeAll(() => Platform.initialize(PlatformTarget.Web));

const field = (spec: Partial<FieldSpec>): FieldSpec[] => [{ path: "it", title: "It", ...spec }];
const choices = [
  ["a", "Apple"],
  ["p", "Pear"],
  ["q", "Plum"],
];

describe("text", () => {
  test.each([
    { kind: FieldKind.HANDLE, typed: "mörning run-2!", stored: "mrningrun-2" },
    { kind: FieldKind.HANDLE, typed: "run{Home}my early ", stored: "myearlyrun" },
    { kind: FieldKind.NUMERIC, typed: "{Backspace}2.5", stored: 2.5 },
    { kind: FieldKind.NUMERIC, typed: "{Backspace}", stored: 0 },
    { kind: FieldKind.NUMERIC, typed: "{Backspace}1,5", stored: 1.5 },
    { kind: FieldKind.NUMERIC, typed: "{Backspace}12 km", stored: 12 },
    { kind: FieldKind.NUMERIC, config: { isCount: true }, typed: "{Backspace}12,5", stored: 12 },
    { kind: FieldKind.NUMERIC, config: { isWhole: true }, typed: "{Backspace}-1,5", stored: -1 },
    { kind: FieldKind.FIELD, typed: "x", stored: "x" },
  ])("$kind stores $stored for $typed", async ({ kind, config, typed, stored }) => {
    const { user, document } = openForm(field({ kind, config }));
    await user.type(screen.getByLabelText("It"), typed);
    expect(document().it).toBe(stored);
  });

  test.each([
    { stored: "Mia", dir: "ltr", first: "+Mia" },
    { stored: "Mia", dir: "rtl", first: "Mia+" },
    { stored: "60", dir: "rtl", first: "60+" },
    { stored: "ليلى", dir: "rtl", first: "+ليلى" },
    { kind: FieldKind.BLOCK, stored: "Mia\nليلى", dir: "rtl", first: "Mia+\nليلى" },
  ])("a press before $stored writes $first where pages run $dir", async ({ kind, stored, dir, first }) => {
    document.dir = dir;
    onTestFinished(() => {
      document.dir = "";
    });
    const { user, document: form } = openForm(field({ kind }), { it: stored });
    const input = screen.getByLabelText("It");
    const pressBefore = () => user.pointer({ keys: "[MouseLeft]", target: input, offset: 0 });
    await pressBefore();
    await user.keyboard("+");
    expect(form().it).toBe(first);
    await pressBefore();
    await user.keyboard("-");
    expect(form().it).toBe(`-${first}`);
  });

  test("who has put the phone's keyboard away comes back behind a Latin name", async () => {
    document.dir = "rtl";
    Keyboard.isPutAway = true;
    onTestFinished(() => {
      document.dir = "";
      Keyboard.isPutAway = false;
    });
    const { user, document: form } = openForm(field({}), { it: "" });
    const input = screen.getByLabelText("It");
    await user.type(input, "Lay");
    await user.pointer({ keys: "[MouseLeft]", target: input, offset: 0 });
    await user.keyboard("la");
    expect(form().it).toBe("Layla");
  });

  test("a text in a field for numbers can stay, but not be typed", async () => {
    const { user } = openForm(field({ kind: FieldKind.NUMERIC }), { it: "50%" });
    const save = vi.fn();
    whenSettled(save)();
    expect(save).toHaveBeenCalledOnce();
    await user.type(screen.getByLabelText("It"), "!");
    whenSettled(save)();
    expect(save).toHaveBeenCalledOnce();
  });

  test("a default is shown but not stored, and doesn't come back while somebody replaces it", async () => {
    const { user, changes } = openForm(field({ default: "Ab" }));
    const input = screen.getByLabelText<HTMLInputElement>("It");
    expect(input.value).toBe("Ab");
    expect(changes).toEqual([]);
    await user.type(input, "{Backspace}{Backspace}New");
    expect(input.value).toBe("New");
  });

  test.each([
    { kind: FieldKind.NUMERIC, first: 2, later: 30 },
    { kind: FieldKind.BLOCK, first: "one", later: "other" },
  ])("$kind follows a value that is set elsewhere", async ({ kind, first, later }) => {
    const form = [
      ...field({ kind }),
      { path: "it", title: "Elsewhere", kind: FieldKind.RADIO, opts: [later] },
    ];
    const { user } = openForm(form, { it: first });
    await user.click(screen.getByRole("radio", { name: String(later) }));
    expect(screen.getByLabelText("It")).toHaveProperty("value", String(later));
  });

  test.each([FieldKind.FIELD, FieldKind.CODE])(
    "a condition in a %s says what it can't mean",
    async (kind) => {
      const { user } = openForm(field({ kind, config: { isCondition: true } }));
      await user.type(screen.getByLabelText("It"), "user is admn");
      expect(screen.getByText(/^This can't be understood/)).toBeTruthy();
      await user.type(screen.getByLabelText("It"), "{Backspace}in");
      expect(screen.queryByText(/^This can't be understood/)).toBeNull();
      // Safari would make its quotes curly.
      expect(screen.getByLabelText("It").getAttribute("spellcheck")).toBe("false");
    },
  );

  test("JSON with a mistake says so, is kept, and is mended before the form is saved", async () => {
    // Missing here; the editor draws its cursor by it.
    Range.prototype.getClientRects = () => [] as never;
    const { document } = openForm(field({ kind: FieldKind.JSON }), { it: { days: 5 } });
    const editor = EditorView.findFromDOM(await screen.findByRole("textbox", { name: "It" }))!;
    const save = vi.fn();
    const write = (text: string) =>
      act(() => editor.dispatch({ changes: { from: 0, to: editor.state.doc.length, insert: text } }));

    write('{"days": 6');
    screen.getByText("1 Error");
    whenSettled(save)();
    expect(save).not.toHaveBeenCalled();
    expect(typedJson(document().it)).toBe('{"days": 6');

    write('{"days": 6}');
    expect(screen.queryByText("1 Error")).toBeNull();
    whenSettled(save)();
    expect(save).toHaveBeenCalled();
    expect(document().it).toEqual({ days: 6 });
  });

  test("nobody is held up by a red field that they can't see", async () => {
    const save = vi.fn();
    render(
      <Accordion>
        <AccordionSummary>Details</AccordionSummary>
        <input aria-label="Date" aria-invalid="true" />
      </Accordion>,
    );
    whenSettled(save)();
    await waitFor(() => expect(document.activeElement?.getAttribute("aria-label")).toBe("Date"));
    expect(screen.getByRole("button", { name: "Details", expanded: true })).toBeTruthy();
    expect(save).not.toHaveBeenCalled();
  });

  test("a form waits for a file that is uploading, until somebody takes that off", async () => {
    fakePlatform({ requestUploadGrant: () => new Promise(() => {}) });
    const save = vi.fn();
    const { user } = openForm(field({ kind: FieldKind.ATTACHMENT_ID }));
    await screen.findByRole("button", { name: /It/ });
    await user.upload(
      document.querySelector<HTMLInputElement>("input[type=file]")!,
      new File(["a"], "a.png"),
    );
    await screen.findByText("a.png");
    whenSettled(save)();
    expect(save).not.toHaveBeenCalled();
    await user.click(screen.getByRole("button", { name: "Delete" }));
    whenSettled(save)();
    expect(save).toHaveBeenCalled();
  });

  test.each([
    { typed: "star", stored: "far fa-star" },
    { typed: "github", stored: "fab fa-github" },
    { typed: "tamburo", stored: "tamburo" },
    { typed: "fal fa-moon", stored: "fal fa-moon" },
    { typed: "running", stored: "" },
  ])("an icon is stored as $stored for $typed", async ({ typed, stored }) => {
    const fonts = document.head.appendChild(document.createElement("style"));
    fonts.textContent = '.fa-star, .fa-github { --fa: "\\f005" }';
    const form = openForm(field({ kind: FieldKind.ICON, opts: [] }));
    await form.user.type(await screen.findByLabelText("It"), typed);
    await form.user.tab();
    expect(form.document().it).toBe(stored);
    fonts.remove();
  });

  test.each([
    { beside: "nothing", opts: {}, it: { height: "9px" }, kept: {} },
    {
      beside: "what describes it",
      opts: { isDescribed: true },
      it: { height: "9px" },
      kept: { height: "9px" },
    },
  ])("a file is linked to the record that is edited, and stored with its link and $beside", async (row) => {
    fakePlatform({ attachment: { attachment: { id: "a1", url: "https://x.yz/a.png" } } });
    const upload = FileUploadRegistry.createFileUpload();
    upload.upload = () => upload.notify!("a1");
    vi.spyOn(FileUploadRegistry, "createFileUpload").mockReturnValueOnce(upload);
    const link = vi
      .spyOn(AttachmentRelationService.Instance, "addReleation")
      .mockImplementation(() => new Promise((answer) => setTimeout(answer, 100, "r1")));
    const spec = field({ kind: FieldKind.ATTACHMENT, opts: { ...row.opts, entity: "tracker" } });
    const form = openForm(spec, { it: row.it }, { parentId: "t1" });
    await screen.findByRole("button", { name: /It/ });
    await form.user.upload(
      document.querySelector<HTMLInputElement>("input[type=file]")!,
      new File(["a"], "a.png"),
    );
    const stored = { ...row.kept, attachment: "a1", relation: "r1", url: "https://x.yz/a.png" };
    await waitFor(() => expect(form.document().it).toEqual(stored));
    expect(link).toHaveBeenCalledExactlyOnceWith("a1", "t1", "tracker");
  });

  test("the dice proposes two words", async () => {
    const { user, document } = openForm(field({ kind: FieldKind.AUTO_NAME }));
    await user.click(screen.getByRole("button", { name: "Edit done" }));
    expect(document().it).toMatch(/^[A-Z][a-z]+ [A-Z][a-z]+$/);
  });
});

test("a time that nobody has stored yet is shown as midnight", async () => {
  openForm(field({ kind: FieldKind.TIME_OFFSET }));
  expect((await screen.findByLabelText<HTMLInputElement>("It")).value).toBe("00:00");
});

test("a select offers its choices by name, also when they stand in a list", () => {
  const opts = { enum: [{ display: "Pear", value: "p" }] };
  openForm(field({ kind: FieldKind.SELECT, opts }), { it: "p" });
  expect(screen.getByRole("combobox", { name: "It" }).textContent).toBe("Pear");
});

describe("defaults that are written without a tap", () => {
  test.each<{ kind: FieldKind; opts?: unknown; default: unknown; value?: unknown; stored: unknown }>([
    { kind: FieldKind.DROPDOWN, opts: choices, default: "p", stored: "p" },
    { kind: FieldKind.SELECT, opts: { p: "Pear" }, default: "p", stored: "p" },
    { kind: FieldKind.LANGUAGES, default: "de", stored: "de" },
    { kind: FieldKind.BOOLEAN, default: true, stored: true },
    { kind: FieldKind.BOOLEAN, default: "always", stored: "always" },
    { kind: FieldKind.BOOLEAN, default: true, value: false, stored: false },
    { kind: FieldKind.HIDDEN, default: 0, stored: 0 },
    { kind: FieldKind.FIELD, default: "x", stored: undefined },
  ])("$kind with $default over $value", ({ value, stored, ...spec }) => {
    const { document } = openForm(field(spec), { it: value }, { storesDefaults: true });
    expect(document().it).toBe(stored);
  });

  test("none, where a form only shows them", async () => {
    const nested = [{ path: "inner", title: "Inner", default: "five" }];
    const { changes } = openForm([
      { path: "a", title: "A", kind: FieldKind.DROPDOWN, opts: choices, default: "p" },
      { path: "b", title: "B", kind: FieldKind.BOOLEAN, default: true },
      { path: "c", title: "C", kind: FieldKind.DATE, default: "2026-03-14" },
      { path: "d", title: "D", kind: FieldKind.SELECT, opts: { q: "Plum" }, default: "q" },
      { path: "e", title: "E", kind: FieldKind.HIDDEN, default: 1 },
      { path: "f", title: "F", kind: FieldKind.GROUPING, opts: nested },
    ]);
    expect(screen.getByRole("combobox", { name: "A" }).textContent).toBe("Pear");
    expect(screen.getByRole("combobox", { name: "B" }).textContent).toBe("True");
    expect(screen.getByRole("combobox", { name: "D" }).textContent).toBe("Plum");
    expect(await screen.findByLabelText("Inner")).toHaveProperty("value", "five");
    expect(await screen.findByRole("textbox", { name: "C" })).toHaveProperty("value", "Mar 14, 2026");
    expect(changes).toEqual([]);
  });

  test.each([true, false])(
    "the device's time zone, once the record is edited (untouched: %s)",
    (isUntouched) => {
      const { document } = openForm(field({ kind: FieldKind.TIMEZONE }), {}, { isUntouched });
      expect(document().it).toBe(isUntouched ? undefined : guessedTimeZone());
    },
  );

  test("the device's time zone, where an admin chooses what is shown already", async () => {
    const { user, document } = openForm(field({ kind: FieldKind.TIMEZONE }), {}, { isUntouched: true });
    await user.click(screen.getByRole("combobox", { name: "It" }));
    await user.click(screen.getByRole("option", { selected: true }));
    expect(document().it).toBe(guessedTimeZone());
  });

  test("another record in the same form gets its default too", async () => {
    const form = [...field({ kind: FieldKind.HIDDEN, default: "v2" }), { path: "name", title: "Name" }];
    const { user, document, changes } = openForm(form, {}, { storesDefaults: true });
    expect(changes).toEqual([["it", "v2"]]);
    await user.type(screen.getByLabelText("Name"), "x");
    expect(document()).toEqual({ it: "v2", name: "x" });
  });
});

describe("choices", () => {
  async function choose(user: ReturnType<typeof openForm>["user"], name: string) {
    await user.click(screen.getByRole("combobox", { name: "It" }));
    await user.click(within(screen.getByRole("listbox")).getByRole("option", { name }));
  }

  test("an unknown stored value stays selectable; an empty choice stores no value", async () => {
    const opts = [...choices, ["", "None"]];
    const { user, document } = openForm(field({ kind: FieldKind.DROPDOWN, opts }), { it: "kiwi" });
    expect(screen.getByRole("combobox", { name: "It" }).textContent).toBe("kiwi");
    await choose(user, "None");
    expect(document().it).toBeUndefined();
  });

  test("the phone's wheel begins with the choice that is shown", async () => {
    vi.spyOn(Platform, "isWeb", "get").mockReturnValue(false);
    const showSelector = vi.fn();
    vi.stubGlobal("cordova", {});
    vi.stubGlobal("SelectorCordovaPlugin", { showSelector });
    const { user } = openForm(field({ kind: FieldKind.DROPDOWN, opts: choices }), { it: "p" });
    const shown = screen.getByRole("textbox", { name: "It" });
    expect(shown).toHaveProperty("value", "Pear");
    await user.click(shown);
    expect(showSelector.mock.lastCall![0].defaultItems).toEqual({ 0: "Pear" });
  });

  test.each([true, undefined])("a no can be chosen, and stays, where the default is %s", async (start) => {
    const { user, document } = openForm(field({ kind: FieldKind.BOOLEAN, default: start }));
    await choose(user, "False");
    expect(document().it).toBe(false);
    expect(screen.getByRole("combobox", { name: "It" }).textContent).toBe("False");
  });

  test("choices are taken from another part of the document", async () => {
    const { user, document } = openForm(
      field({ kind: FieldKind.PLUCK, opts: { path: "rows", key: "handle" } }),
      {
        rows: [{ handle: "short" }, { handle: "" }, { handle: "long" }],
      },
    );
    await choose(user, "long");
    expect(document().it).toBe("long");
  });

  test("checked values keep the order in which they were checked", async () => {
    const { user, document } = openForm(field({ kind: FieldKind.CHECKBOX, opts: choices }), { it: ["p"] });
    await user.click(screen.getByRole("checkbox", { name: "Apple" }));
    expect(document().it).toEqual(["p", "a"]);
    await user.click(screen.getByRole("checkbox", { name: "Pear" }));
    expect(document().it).toEqual(["a"]);
  });

  test("the region headings of the time zones can't be chosen", async () => {
    const { user, document } = openForm(field({ kind: FieldKind.TIMEZONE }), { it: "Europe/Berlin" });
    await user.click(screen.getByRole("combobox", { name: "It" }));
    await user.click(within(screen.getByRole("listbox")).getByText("Pacific"));
    expect(document().it).toBe("Europe/Berlin");
    await user.click(screen.getByRole("option", { name: "Buenos Aires" }));
    expect(document().it).toBe("America/Argentina/Buenos_Aires");
  });

  test("a time zone that the list lacks is shown as it is stored", () => {
    openForm(field({ kind: FieldKind.TIMEZONE }), { it: "America/Toronto" });
    expect(screen.getByRole("combobox", { name: "It" }).textContent).toBe("Toronto");
  });

  test.each([
    { device: "UTC", shown: "Etc/UTC" },
    { device: "Asia/Calcutta", shown: "Asia/Kolkata" },
    { device: "Europe/Oslo", shown: undefined },
    { device: "Mars/Base", shown: undefined },
  ])("the time zone $device is offered as $shown", ({ device, shown }) => {
    expect(TimeZoneTable.find(device)).toBe(shown);
  });

  test("the status is a switch", async () => {
    const { user, document } = openForm(field({ kind: FieldKind.STATUS }), { it: "retired" });
    await user.click(screen.getByRole("switch", { name: "Status" }));
    expect(document().it).toBe("active");
  });
});

describe("structured", () => {
  test("a deleted chip takes its twins along", async () => {
    const { user, document } = openForm(field({ kind: FieldKind.CHIPS }), { it: ["a", "b", "a"] });
    await user.type(await screen.findByRole("combobox", { name: "It" }), "c{Enter}c{Enter}");
    expect(document().it).toEqual(["a", "b", "a", "c", "c"]);
    const chip = screen.getAllByText("a")[0]!.parentElement!;
    await user.click(within(chip).getByTestId("CancelIcon"));
    expect(document().it).toEqual(["b", "c", "c"]);
  });

  test("a chip that is still being typed is saved by Ctrl+S, too", async () => {
    const { user, document } = openForm(field({ kind: FieldKind.CHIPS }), { it: ["a"] });
    await user.type(await screen.findByRole("combobox", { name: "It" }), "b{Control>}s{/Control}");
    expect(document().it).toEqual(["a", "b"]);
    await user.tab();
    expect(document().it).toEqual(["a", "b"]);
  });

  test("whoever takes out a chip by mouse types what comes in its place", async () => {
    const { user, document } = openForm(field({ kind: FieldKind.CHIPS }), { it: ["meh", "good"] });
    const chip = (await screen.findByText("meh")).parentElement!;
    const cross = within(chip).getByTestId("CancelIcon");
    fireEvent.pointerDown(cross, { pointerType: "mouse", pressure: 0.5 });
    await user.click(cross);
    await user.keyboard("so-so{Enter}");
    expect(document().it).toEqual(["good", "so-so"]);
  });

  test("a colour code counts once it is whole", async () => {
    const { user, changes } = openForm(field({ kind: FieldKind.COLOR }));
    const code = await screen.findByRole("textbox", { name: "Colour code" });
    // A field that has just been loaded is ready once it was touched.
    await user.click(code);
    await user.tab();
    expect(changes).toEqual([]);
    await user.clear(code);
    await user.type(code, "#1a2");
    expect(changes).toEqual([]);
    await user.tab();
    expect(changes).toEqual([["it", "#11aa22"]]);
  });

  test("Tab passes the ready colours in one step, and the one that is only shown can be chosen", async () => {
    const { user, changes } = openForm(field({ kind: FieldKind.COLOR }));
    const shown = await screen.findByRole("radio", { name: "#dddddd", checked: true });
    await user.tab();
    expect(document.activeElement).toBe(shown);
    await user.tab();
    expect(document.activeElement).toBe(screen.getByRole("textbox", { name: "Colour code" }));
    expect(changes).toEqual([]);
    await user.click(shown);
    expect(changes).toEqual([["it", "#dddddd"]]);
  });

  test("grouped fields edit the top of the document", async () => {
    const opts = [null, { path: "cycleCount", title: "Cycles", default: "4" }];
    const { user, document } = openForm(field({ kind: FieldKind.GROUPING, opts }), { cycleCount: "1" });
    await user.type(await screen.findByLabelText("Cycles"), "2");
    expect(document()).toEqual({ cycleCount: "12" });
  });

  test("a date is stored in one form and its default written once", async () => {
    const { document, changes } = openForm(
      field({ kind: FieldKind.DATE, default: "2026-03-14T10:00:00" }),
      {},
      { storesDefaults: true },
    );
    await waitFor(() => expect(document().it).toBe("2026-03-14"));
    expect(changes).toHaveLength(1);
  });

  test("entries of a list move and go with what was typed into them", async () => {
    const opts = [{ path: "text", title: "Text", kind: FieldKind.BLOCK }];
    const { user, document } = openForm(field({ kind: FieldKind.FIELD_LIST, opts }), {
      it: [{ text: "one" }, { text: "two" }, { text: "three" }],
    });
    const shown = () => screen.getAllByLabelText<HTMLTextAreaElement>("Text").map((input) => input.value);
    await user.click(await screen.findByRole("button", { name: "Move 1 down" }));
    expect(shown()).toEqual(["two", "one", "three"]);
    expect(globalThis.document.activeElement).toBe(screen.getByRole("button", { name: "Move 2 down" }));
    await user.click(screen.getByRole("button", { name: "Remove 1" }));
    await user.click(screen.getByRole("button", { name: "Delete" }));
    expect(shown()).toEqual(["one", "three"]);
    await waitFor(() => expect(screen.queryByRole("alertdialog")).toBeNull());
    await user.click(screen.getByRole("button", { name: "+ Add item" }));
    await user.keyboard("new");
    expect(document().it).toEqual([{ text: "one" }, { text: "three" }, { text: "new" }]);
  });

  test("rows of a table are added, edited and deleted", async () => {
    const config = { fields: [{ title: "Level", field: "level" }] };
    const { user, document } = openForm(field({ kind: FieldKind.TABLE, config }));
    await user.click(await screen.findByRole("button", { name: /Add row/ }));
    await user.type(screen.getByRole("textbox", { name: "Level" }), "easy{Enter}");
    expect(document().it).toEqual([{ level: "easy" }]);
    await user.click(screen.getByRole("button", { name: "Edit" }));
    await user.type(screen.getByRole("textbox", { name: "Level" }), "!");
    await user.click(globalThis.document.body);
    expect(document().it).toEqual([{ level: "easy!" }]);
    await user.click(screen.getByRole("button", { name: "Edit" }));
    await user.type(screen.getByRole("textbox", { name: "Level" }), "?{Control>}s{/Control}");
    expect(document().it).toEqual([{ level: "easy!?" }]);
    await user.click(screen.getByRole("button", { name: "Edit" }));
    await user.type(screen.getByRole("textbox", { name: "Level" }), " or not");
    act(() => void window.dispatchEvent(new Event("pagehide")));
    expect(document().it).toEqual([{ level: "easy!? or not" }]);
    await user.click(screen.getByRole("button", { name: "Edit" }));
    await user.clear(screen.getByRole("textbox", { name: "Level" }));
    await user.keyboard("{Enter}");
    expect(document().it).toEqual([{}]);
    await user.click(screen.getByRole("button", { name: /Add row/ }));
    await user.click(globalThis.document.body);
    expect(document().it).toHaveLength(1);
    await user.click(screen.getByRole("button", { name: "Delete" }));
    await user.click(screen.getByRole("button", { name: "Delete" }));
    expect(document().it).toEqual([]);
    const add = await screen.findByRole("button", { name: /Add row/ });
    for (const level of ["easy", "hard"]) {
      await user.click(add);
      await user.keyboard(level);
    }
    await user.click(add);
    expect(document().it).toEqual([{ level: "easy" }, { level: "hard" }]);
  });

  test("a schedule can be written in whatever way the server reads it", async () => {
    const { user, document } = openForm(field({ kind: FieldKind.CRON }), { it: "0 8 * * 1" });
    const text = await screen.findByRole("textbox", { name: "It", description: /only on Monday/ });
    await user.clear(text);
    await user.type(text, "@weekly");
    expect(document().it).toBe("@weekly");
    const save = vi.fn();
    whenSettled(save)();
    expect(save).toHaveBeenCalled();
  });

  test("a column can offer names from elsewhere, and marks one that is gone", async () => {
    const names = { kind: FieldKind.PLUCK, opts: { path: "sources", key: "id", before: "$" } };
    const config = { fields: [{ title: "Source", field: "source", ...names }] };
    const { user, document } = openForm(field({ kind: FieldKind.TABLE, config }), {
      sources: [{ id: "runs" }],
      it: [{ source: "$walks" }],
    });
    expect(await screen.findByText("Nothing here is called “walks”.")).toBeTruthy();
    await user.click(screen.getByRole("button", { name: "Edit" }));
    await user.selectOptions(screen.getByRole("combobox", { name: "Source" }), "runs");
    await user.click(screen.getByRole("button", { name: "Save" }));
    expect(document().it).toEqual([{ source: "$runs" }]);
    expect(screen.queryByText(/^Nothing here/)).toBeNull();
  });

  test("a column marks a value's name that lacks what leads to it", async () => {
    const fields = [{ title: "Pick", field: "pick", kind: FieldKind.METRIC, opts: { before: "values." } }];
    const picks = ["hours", "values.minutes", "values.minutes / 60", "1", "", undefined];
    openForm(field({ kind: FieldKind.TABLE, config: { fields } }), { it: picks.map((pick) => ({ pick })) });
    expect(await screen.findByText("Nothing here is called “hours”.")).toBeTruthy();
    expect(screen.getAllByText(/^Nothing here/)).toHaveLength(1);
  });

  test("rows are stored by their key, each as a record or a list", async () => {
    const fields = ["path", "0"].map((column) => ({ title: column, field: column }));
    const config = { key: "path", fields, template: [] };
    const { user, document } = openForm(field({ kind: FieldKind.TABLE, config }), {
      it: { hours: ["Slept"] },
    });
    await user.click(await screen.findByRole("button", { name: /Add row/ }));
    await user.type(screen.getByRole("textbox", { name: "path" }), "mood");
    await user.type(screen.getByRole("textbox", { name: "0" }), "Mood{Enter}");
    expect(document().it).toEqual({ hours: ["Slept"], mood: ["Mood"] });
  });

  test("a grouped list saves an entry once all that is required is there", async () => {
    const form = [
      { path: "title", title: "Title" },
      { path: "level", title: "Level" },
    ];
    const opts = {
      table: [{ field: "title" }],
      grouping: "level",
      form,
      required: ["title", "level"],
      title: "New",
    };
    const { user, document } = openForm(field({ kind: FieldKind.CHILD_KEYS, opts }), {
      it: { easy: [{ title: "A", level: "easy", extra: 1 }] },
    });
    await user.click(await screen.findByRole("button", { name: "Clone" }));
    const save = screen.getByRole("button", { name: "Save" });
    expect(save).toHaveProperty("disabled", true);
    await user.type(screen.getByLabelText("Title"), "B");
    await user.click(save);
    expect(document().it).toEqual({
      easy: [
        { title: "A", level: "easy", extra: 1 },
        { title: "AB", level: "easy", introduction: "", extra: 1 },
      ],
    });
    await user.click(await screen.findByRole("button", { name: "+ Add list" }));
    expect(await screen.findByText("Missing: Title, Level")).toBeTruthy();
  });
});
