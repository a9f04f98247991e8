import { Skeleton } from "@mui/material";
import { lazy, Suspense } from "react";
import { LayoutMetrics } from "../../core/support/platform/LayoutMetrics";
import { retriable } from "../loading/retriable";

const CodeEditorPane = lazy(retriable(() => import("./CodeEditorPane")));

type CodeEditorOptions = {
  fontSize?: number;
  lineNumbers?: "on" | "off";
  wordWrap?: "on" | "off";
  readOnly?: boolean;
};

export type CodeEditorProps = {
  seed?: string | null;
  /** A new value loads `seed` again; without any the editor starts empty. */
  hash?: string | number | null;
  /** "json" is shown formatted; "javascript" and "lua" are coloured; others are plain text. */
  language?: string;
  /** Pixels of the screen's height that belong to others, when there is no `height`. */
  margin?: number;
  height?: number | string;
  options?: CodeEditorOptions;
  change?: (text: string, errorCount: number) => void;
  save?: () => void;
  label?: string;
};

/** A code editor; its library loads when the first one is shown. */
export default function CodeEditor(props: CodeEditorProps) {
  const { hash, margin = 0, height = LayoutMetrics.calcHeight(margin) } = props;
  return (
    <div className="code-editor" style={{ height }}>
      <Suspense
        fallback={
          <Skeleton className="late" variant="rectangular" height="100%" sx={{ bgcolor: "var(--tint)" }} />
        }
      >
        <CodeEditorPane key={String(hash ?? "")} {...props} />
      </Suspense>
    </div>
  );
}
