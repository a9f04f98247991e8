import { Skeleton } from "@mui/material";
import { type CSSProperties, lazy, Suspense } from "react";
import { retriable } from "../loading/retriable";

const QuillEditor = lazy(retriable(() => import("./QuillEditor")));

export type RichTextEditorProps = {
  /** Identity of the document; the editor takes its text from `display` only when this changes. */
  id?: string | number | null;
  /** HTML. */
  display?: string | null;
  /** The editor's own model of the text, where it is stored, too; goes before `display`. */
  contents?: unknown;
  /** Gets the editor's own model of the whole text, and its HTML, on every change by the user. */
  onChange: (contents: unknown, html: string) => void;
  /** What stands for a picture's address in the reported HTML. */
  addressOf?: (address: string) => string;
  /** Of texts that are also edited where videos would get lost. */
  withoutVideos?: boolean;
  /** Takes the keyboard from a tab that was pressed to write here. */
  focus?: boolean;
  /** Reports once nothing was typed for so many ms: reading a long text again for each letter would be felt. */
  pause?: number;
  /** Gets the length of the HTML when it moved by more than 4096 characters. */
  sizeUpdate?: (length: number) => void;
  height?: number;
  heightStr?: string;
  className?: string;
  style?: CSSProperties;
  label?: string;
};

/** Edits HTML text; the editor's library loads when the first one is shown. */
export default function RichTextEditor(props: RichTextEditorProps) {
  const height = props.heightStr ?? props.height ?? 300;
  return (
    <Suspense fallback={<Skeleton className="late" variant="rounded" height={height} />}>
      <QuillEditor {...props} />
    </Suspense>
  );
}
