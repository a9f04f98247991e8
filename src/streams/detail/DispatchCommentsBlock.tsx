import { useEffect, useMemo, useReducer, useRef } from "react";
import { DispatchActionIcons } from "../../core/org/DispatchActionIcons";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import { takeLostFocus } from "../../ui/focus/lostFocus";
import CommentEntry from "./CommentEntry";
import DispatchCommentList, { type DispatchCommentListProps } from "./DispatchCommentList";

type DispatchCommentsBlockProps = Pick<DispatchCommentListProps, "variant" | "className"> & {
  dispatch: Dispatch;
  /** Each new number puts the cursor into the field. */
  focus?: number;
};

/** All comments, with the field for a new one; nothing where the org wants none. */
export default function DispatchCommentsBlock(props: DispatchCommentsBlockProps) {
  const { dispatch, variant, className, focus } = props;
  const { userId, values } = dispatch;
  const isOffered = useMemo(
    () => DispatchActionIcons.iconMap(userId, values)[DispatchActionIcons.Comment],
    [userId, values],
  );
  const section = useRef<HTMLElement>(null);
  const [posted, countPost] = useReducer((count: number) => count + 1, 0);
  // A new comment comes last, often below the end of the screen. On a phone the pressed button has gone with the text.
  useEffect(() => {
    const comment = section.current?.querySelector<HTMLElement>(".full-comment:last-child");
    if (!posted || !comment) return;
    comment.scrollIntoView({ block: "nearest" });
    takeLostFocus(comment);
  }, [posted]);
  if (!isOffered) return null;
  return (
    <section ref={section} className={className}>
      <CommentEntry dispatch={dispatch} focus={focus} onPost={countPost} />
      <DispatchCommentList dispatch={dispatch} variant={variant} />
    </section>
  );
}
