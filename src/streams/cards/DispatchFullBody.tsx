import { useMemo } from "react";
import { Dispatch } from "../../dispatch/record/Dispatch";
import InlineMarkdownText from "../../ui/text/InlineMarkdownText";
import RichTextView from "../../ui/text/RichTextView";
import AttachmentLayout from "./AttachmentLayout";
import DispatchBlockList from "./DispatchBlockList";

type DispatchFullBodyProps = {
  dispatch: Dispatch;
  /** False leaves out the line that the values give: they are shown themselves. */
  showTrackers?: boolean;
};

/** All that was written, with its pictures and files. */
export default function DispatchFullBody({ dispatch, showTrackers = true }: DispatchFullBodyProps) {
  const complete = useMemo(() => {
    const copy = Object.assign(new Dispatch(), dispatch);
    Dispatch.materialize(copy);
    return copy;
  }, [dispatch]);

  if (!complete.blocks) {
    return (
      <>
        <AttachmentLayout dispatch={complete} allowClick />
        <RichTextView text={complete.body} linkify allowSelect />
      </>
    );
  }
  return (
    <>
      <DispatchBlockList dispatch={complete} />
      {showTrackers && <InlineMarkdownText text={complete.materializedDisplay} tag="p" />}
    </>
  );
}
