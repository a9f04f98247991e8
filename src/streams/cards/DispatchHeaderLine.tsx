/*
 * Draws the first block of a dispatch as a heading when that block is a header with something in
 * it, and draws nothing otherwise. The limit of 256 goes to the rich text view, which does the
 * shortening, and the whole heading is one area for the caller's click handler.
 */
import type { SyntheticEvent } from "react";
import { ContentBlocks } from "../../dispatch/record/ContentBlocks";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import { DispatchBlockKind } from "../../dispatch/record/DispatchBlockKind";
import { classNames } from "../../ui/layout/classNames";
import RichTextView from "../../ui/text/RichTextView";
import TapArea from "./TapArea";

type DispatchHeaderLineProps = {
  dispatch: Dispatch;
  /** "text" wraps; all others keep to one line. */
  variant?: "text" | "small";
  className?: string;
  onClick?: (event: SyntheticEvent) => void;
};

const longestHeader = 256;

/** The heading that a dispatch begins with. */
export default function DispatchHeaderLine({
  dispatch,
  variant,
  className,
  onClick,
}: DispatchHeaderLineProps) {
  // Missing or empty blocks leave first undefined, which fails the kind check. A header that
  // stands later is not looked for.
  const [first] = dispatch.materializedBlocks ?? [];
  if (first?.kind !== DispatchBlockKind.Header || ContentBlocks.isBlank(first)) return null;
  return (
    <TapArea className={classNames("dispatch-heading", variant, className)} onClick={onClick}>
      <RichTextView text={first.content} truncate={longestHeader} tag={variant === "text" ? "div" : "h3"} />
    </TapArea>
  );
}
