import Quill, { Delta, Range } from "quill";
import "quill/dist/quill.snow.css";
import type { default as BaseTheme, BaseTooltip } from "quill/themes/base";
import { useEffect, useRef, useState } from "react";
import { useIntl } from "react-intl";
import { signedOut } from "../../core/server/sessionEvents";
import { Platform } from "../../core/support/platform/Platform";
import { withScheme } from "../../core/support/texts/withScheme";
import { debounce } from "../../core/support/timing/debounce";
import LinkPromptDialog, { type LinkPromptResult } from "../dialogs/LinkPromptDialog";
import { hasSoftKeyboard } from "../focus/hasSoftKeyboard";
import { embedAddress } from "../media/mediaAddress";
import "./editor.css";
import type { ImageToolsLabels } from "./ImageTools";
import { photoAddress } from "./lighterPhoto";
import { renderMarkdown } from "./markdown";
import { acceptedFormats, registerFormats } from "./quillFormats";
import type { RichTextEditorProps } from "./RichTextEditor";
import { isHtml, toStoredHtml, withKeptParts } from "./storedHtml";
import { walkTools } from "./walkTools";

const toolbar = [
  [{ header: [1, 2, 3, false] }, { size: [false, "small"] }],
  [
    "bold",
    "italic",
    "underline",
    "strike",
    "hr",
    { align: [] },
    { color: [] },
    { color: ["#219ED6"] },
    { background: [] },
    { list: "ordered" },
    { list: "bullet" },
    { align: [] },
    "blockquote",
    "code-block",
    "image",
    "link",
    "video",
  ],
];

/** The editor's drop-downs come without names. */
const pickerNames = {
  header: { id: "editor.heading", defaultMessage: "Heading" },
  size: { id: "editor.size", defaultMessage: "Text size" },
  align: { id: "editor.align", defaultMessage: "Alignment" },
  color: { id: "editor.color", defaultMessage: "Text colour" },
  background: { id: "editor.background", defaultMessage: "Background colour" },
};

/** Reported once the length has moved this far, so that owners can warn before a text grows too long. */
const sizeStep = 4096;

/** Where a text was left, for whoever looks at another tab and comes back. Another text takes its place. */
let place = { text: "", range: new Range(0) };
signedOut.listen(() => {
  place = { text: "", range: new Range(0) };
});

type Prompt = { cycle: "link" | "video"; position?: number; length?: number; isLabelled?: boolean };

export default function QuillEditor(props: RichTextEditorProps) {
  const { id, display, height = 300, heightStr, className, style, label } = props;
  const host = useRef<HTMLDivElement>(null);
  const editor = useRef<Quill>(undefined);
  const latest = useRef(props);
  latest.current = props;
  const [prompt, setPrompt] = useState<Prompt>();
  const { formatMessage } = useIntl();
  const name = label ?? formatMessage({ id: "editor.text", defaultMessage: "Text" });

  // biome-ignore lint/correctness/useExhaustiveDependencies: the editor is made once
  useEffect(() => {
    registerFormats();
    const container = host.current!;
    const place = container.appendChild(document.createElement("div"));
    const ask = (cycle: Prompt["cycle"]) => () => {
      const { index, length = 0 } = quill.getSelection() ?? {};
      // Marked words are the label, unless another is given.
      const isLabelled = quill.getText(index, length).trim() !== "";
      setPrompt({ cycle, position: index, length, isLabelled });
    };
    const quill = new Quill(place, {
      theme: "snow",
      // Otherwise the box of a link's address hangs out of the editor.
      bounds: container,
      formats: acceptedFormats,
      modules: {
        blotFormatter: {
          left: formatMessage({ id: "editor.left", defaultMessage: "Left" }),
          center: formatMessage({ id: "editor.center", defaultMessage: "Centre" }),
          right: formatMessage({ id: "editor.right", defaultMessage: "Right" }),
        } satisfies ImageToolsLabels,
        uploader: {
          // Photos take a moment, in which people write on: that goes on behind them, and the caret stays with it.
          async handler({ index, length }: Range, files: File[]) {
            quill.deleteText(index, length, Quill.sources.USER);
            quill.setSelection(index, Quill.sources.USER);
            const change = new Delta().retain(index);
            for (const image of await Promise.all(files.map(photoAddress))) change.insert({ image });
            const caret = quill.getSelection()?.index;
            quill.updateContents(change, Quill.sources.USER);
            if (caret === index) quill.setSelection(index + files.length, Quill.sources.USER);
          },
        },
        // Tab leads on to the next field; in lists it still indents.
        keyboard: { bindings: { tab: null } },
        toolbar: {
          container: props.withoutVideos
            ? toolbar.map((tools) => tools.filter((tool) => tool !== "video"))
            : toolbar,
          handlers: {
            hr: () => {
              const position = quill.getSelection()?.index;
              if (position === undefined) return;
              insertAndGoOn(quill, position, () =>
                quill.insertEmbed(position, "hr", true, Quill.sources.USER),
              );
            },
            size: (size: string | false) => {
              // A size that was made elsewhere would hide this one.
              quill.format("font-size", false, Quill.sources.USER);
              quill.format("size", size, Quill.sources.USER);
            },
            link: ask("link"),
            video: ask("video"),
          },
        },
      },
    });
    editor.current = quill;
    correctLinks(quill);
    container.querySelector<HTMLElement>(".ql-toolbar")!.addEventListener("keydown", walkTools);
    // Browsers that translate the page would change what people write, and it would be stored so.
    quill.root.translate = false;

    let reportedLength = 0;
    const reportNow = () => {
      const html = toStoredHtml(quill.root, latest.current.addressOf);
      latest.current.onChange(quill.getContents(), html);
      if (Math.abs(html.length - reportedLength) <= sizeStep) return;
      reportedLength = html.length;
      latest.current.sizeUpdate?.(reportedLength);
    };
    const { pause } = latest.current;
    const reportLater = debounce(reportNow, pause ?? 0);
    const report = pause === undefined ? reportNow : reportLater;
    const finish = () => reportLater.flush();
    quill.on("text-change", (_delta, _before, source) => {
      if (source === Quill.sources.USER) report();
    });
    // Whoever leaves the text, or saves by key, means all of it.
    container.addEventListener("focusout", finish);
    const finishBeforeKey = (event: KeyboardEvent) => (event.ctrlKey || event.metaKey) && finish();
    container.addEventListener("keydown", finishBeforeKey, { capture: true });
    return () => {
      finish();
      container.removeEventListener("focusout", finish);
      container.removeEventListener("keydown", finishBeforeKey, { capture: true });
      editor.current = undefined;
      container.replaceChildren();
    };
  }, []);

  // biome-ignore lint/correctness/useExhaustiveDependencies: only a new document replaces what is being edited
  useEffect(() => {
    const quill = editor.current!;
    quill.setContents((props.contents as Delta) ?? contentsOf(quill, display ?? ""), Quill.sources.SILENT);
    quill.history.clear();
    if (!props.focus) return;
    const { selection } = quill;
    const isBack = quill.getText() === place.text;
    selection.savedRange = isBack ? place.range : new Range(0);
    const enter = () => {
      if (!isOnTab() || hasSoftKeyboard()) return;
      quill.focus({ preventScroll: !isBack });
      ignoreHeldKey(host.current!);
    };
    enter();
    // Whoever comes from the list of texts finds the tab open. Only mice and fingers count their clicks.
    const enterByKey = ({ detail, target }: MouseEvent) => {
      if (!detail && (target as Element).matches('[role="tab"][aria-selected="true"]')) enter();
    };
    const view = host.current!.closest('[role="tabpanel"]')?.parentElement;
    view?.addEventListener("click", enterByKey);
    return () => {
      view?.removeEventListener("click", enterByKey);
      // Words that were marked for their format stay when somebody writes on.
      const { index, length } = selection.savedRange;
      place = { text: quill.getText(), range: new Range(index + length) };
    };
  }, [id]);

  useEffect(() => {
    const { root } = editor.current!;
    root.setAttribute("role", "textbox");
    root.setAttribute("aria-multiline", "true");
    root.setAttribute("aria-label", name);
    for (const [format, message] of Object.entries(pickerNames)) {
      for (const picker of host.current!.querySelectorAll(`.ql-picker.ql-${format} .ql-picker-label`)) {
        picker.setAttribute("aria-label", formatMessage(message));
      }
    }
  }, [name, formatMessage]);

  /** Closes the prompt, and goes on where the text was left. */
  const goOn = (write?: (quill: Quill, position: number) => void) => {
    const { position } = prompt ?? {};
    setPrompt(undefined);
    // The dialog gives the focus back first.
    setTimeout(() => {
      const quill = editor.current;
      if (!quill || position === undefined || !quill.getSelection(true)) return;
      if (write) write(quill, position);
      else quill.setSelection(position, Quill.sources.USER);
    });
  };
  const insert = ({ field, response = "" }: LinkPromptResult) =>
    goOn((quill, position) => {
      const address = withScheme(response.trim());
      const { cycle, length = 0, isLabelled } = prompt!;
      if (cycle === "link" && !field && isLabelled) {
        quill.formatText(position, length, "link", address, Quill.sources.USER);
        // Three clicks mark a line up to the start of the next one.
        const isLine = quill.getText(position, length).endsWith("\n");
        quill.setSelection(position + length - Number(isLine), Quill.sources.USER);
      } else {
        insertAndGoOn(quill, position, () =>
          cycle === "video"
            ? quill.insertEmbed(position, "video", embedAddress(address) ?? address, Quill.sources.USER)
            : quill.insertText(position, field || address, "link", address, Quill.sources.USER),
        );
      }
      // The next words are no part of the link.
      if (cycle === "link") quill.format("link", false, Quill.sources.USER);
    });

  return (
    <div className={`text-editor ${className ?? ""}`} style={{ height: heightStr ?? height, ...style }}>
      <div
        ref={host}
        className={Platform.isMobile ? "text-editor-host text-editor-thumb" : "text-editor-host"}
      />
      {prompt && (
        <LinkPromptDialog
          cycle={prompt.cycle}
          isLabelled={prompt.isLabelled}
          onSave={insert}
          onCancel={() => goOn()}
        />
      )}
    </div>
  );
}

const isOnTab = () => document.activeElement?.matches('[role="tab"]');

/** Whoever still holds the Enter that led here means no empty lines. */
function ignoreHeldKey(editor: HTMLElement): void {
  const check = (event: KeyboardEvent) => {
    if (event.repeat) event.preventDefault();
    else editor.removeEventListener("keydown", check, { capture: true });
  };
  editor.addEventListener("keydown", check, { capture: true });
}

/** Whoever inserts something writes on behind it. */
function insertAndGoOn(quill: Quill, position: number, insert: () => void): void {
  const before = quill.getLength();
  insert();
  quill.setSelection(position + quill.getLength() - before, Quill.sources.USER);
}

/** The box beside a link would take "example.com" as it is, and leave the focus in its hidden field. */
function correctLinks(quill: Quill): void {
  const box = (quill.theme as BaseTheme).tooltip as BaseTooltip;
  box.save = () => {
    const { index, length } = box.linkRange!;
    const address = box.textbox!.value.trim();
    quill.formatText(index, length, "link", address && withScheme(address), Quill.sources.USER);
    // This closes the box. The next words are no part of the link.
    quill.setSelection(index + length, Quill.sources.USER);
    quill.format("link", false, Quill.sources.USER);
  };
}

function contentsOf(quill: Quill, stored: string): Delta {
  // What doesn't begin as HTML was written as Markdown, which its readers see formatted.
  const html = withKeptParts(isHtml(stored) ? stored : renderMarkdown(stored, { isLiteral: true }));
  const contents = quill.clipboard.convert({ html });
  // Reading drops the last line when it is empty.
  if (/<p><br\s*\/?><\/p>\s*$/.test(html)) contents.insert("\n");
  return contents;
}
