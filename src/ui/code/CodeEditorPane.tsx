/*
 * Builds a CodeMirror editor inside a plain div when the component mounts and destroys it on
 * unmount. Text, language and options are read once at that time; the callbacks are looked up at
 * each call, so they may change between renders. One function finds the problems in the text, and
 * it serves the marks in the editor, the error count given to the owner and the first scroll
 * position.
 */
import { javascript } from "@codemirror/lang-javascript";
import { json, jsonParseLinter } from "@codemirror/lang-json";
import { ensureSyntaxTree, StreamLanguage } from "@codemirror/language";
import { lua } from "@codemirror/legacy-modes/mode/lua";
import { type Diagnostic, linter, lintGutter } from "@codemirror/lint";
import { EditorState, type Extension } from "@codemirror/state";
import { EditorView, keymap } from "@codemirror/view";
import { basicSetup, minimalSetup } from "codemirror";
import { useEffect, useRef } from "react";
import { say } from "../../locales/say";
import type { CodeEditorProps } from "./CodeEditor";
import { formatJson } from "./formatJson";

/**
 * Functions, so that a language is set up only for an editor that uses it. A name not listed here
 * leaves the text plain.
 */
const languages: Record<string, () => Extension> = {
  json: () => json(),
  javascript: () => javascript(),
  lua: () => StreamLanguage.define(lua),
};

const parseJson = jsonParseLinter();

function problems(view: EditorView, language?: string): Diagnostic[] {
  // Blank text counts as free of errors, though it is not valid JSON.
  if (language === "json") return view.state.doc.toString().trim() ? parseJson(view) : [];
  if (language !== "javascript") return [];
  const found: Diagnostic[] = [];
  // Parsing gets at most 100 ms. If the tree is not complete by then the result is null, and no
  // problems are found.
  ensureSyntaxTree(view.state, view.state.doc.length, 100)?.iterate({
    enter: ({ type, from, to }) => {
      if (type.isError)
        found.push({ from, to, severity: "error", message: say("code.unexpected", "Unexpected text") });
    },
  });
  return found;
}

export default function CodeEditorPane(props: CodeEditorProps) {
  const host = useRef<HTMLDivElement>(null);
  const latest = useRef(props);
  latest.current = props;

  // Runs once per mount. CodeEditor uses the hash as key, so a new hash mounts a new pane and
  // thereby loads the seed again, while a new seed alone changes nothing here.
  useEffect(() => {
    const { seed, hash, language, options = {}, label } = latest.current;
    const text = hash == null ? "" : (seed ?? "");
    const report = (view: EditorView) =>
      latest.current.change?.(view.state.doc.toString(), problems(view, language).length);
    const view = new EditorView({
      parent: host.current!,
      doc: language === "json" && hash != null ? formatJson(text) : text,
      extensions: [
        keymap.of([
          {
            key: "Mod-s",
            run: (view) => {
              // The owner gets the current text and error count first, so that save can work with
              // them.
              report(view);
              latest.current.save?.();
              // Without one, the key is for whatever saves the page.
              return Boolean(latest.current.save);
            },
          },
        ]),
        options.lineNumbers === "off" ? minimalSetup : [basicSetup, lintGutter()],
        languages[language ?? ""]?.() ?? [],
        linter((view) => problems(view, language)),
        options.wordWrap === "on" ? EditorView.lineWrapping : [],
        EditorState.readOnly.of(Boolean(options.readOnly)),
        EditorView.contentAttributes.of({ "aria-label": label ?? language ?? "code" }),
        EditorView.theme({
          "&": { height: "100%", fontSize: `${options.fontSize ?? 13}px` },
          ".cm-scroller": { fontFamily: "ui-monospace, Menlo, Consolas, monospace" },
          "&.cm-focused": { outline: "none" },
        }),
        EditorView.updateListener.of((update) => {
          // Moving the cursor or selecting is an update too, but only a changed text is reported.
          // The text it starts with is not.
          if (update.docChanged) report(update.view);
        }),
      ],
    });
    // In a long text nobody would find what has to be mended.
    const [first] = problems(view, language);
    if (first) view.dispatch({ effects: EditorView.scrollIntoView(first.from, { y: "center" }) });
    return () => view.destroy();
  }, []);

  return <div ref={host} style={{ height: "100%" }} />;
}
