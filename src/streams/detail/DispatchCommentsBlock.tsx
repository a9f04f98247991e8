import { useMemo } from "react";
import { DispatchActionIcons } from "../../core/org/DispatchActionIcons";
import type { Dispatch } from "../../dispatch/record/Dispatch";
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
  if (!isOffered) return null;
  return (
    <section className={className}>
      <CommentEntry dispatch={dispatch} focus={focus} />
      <DispatchCommentList dispatch={dispatch} variant={variant} />
    </section>
  );
}
