import type { SyntheticEvent } from "react";
import { useIntl } from "react-intl";
import { escapeHtml } from "../../core/support/texts/texts";
import { ContentBlocks } from "../../dispatch/record/ContentBlocks";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import { DispatchBlockKind } from "../../dispatch/record/DispatchBlockKind";
import { classNames } from "../../ui/layout/classNames";
import InlineMarkdownText from "../../ui/text/InlineMarkdownText";
import RichTextView from "../../ui/text/RichTextView";
import TapArea from "./TapArea";
import { timeFrame } from "./timeFrame";
import "./cards.css";

type DispatchBodyViewProps = {
  dispatch: Dispatch;
  className?: string;
  onClick?: (event: SyntheticEvent) => void;
  bodyTag?: string;
  /** Emphasis and links, but no paragraphs. */
  inline?: boolean;
  /** Also shows the first heading. */
  showTitle?: boolean;
  classNameTitle?: string;
  classNameBody?: string;
  /** Most characters of the text. */
  truncate?: number;
  /** The tracker's name stands on the card already. */
  isNamed?: boolean;
};

const longestText = 128;

/** The short body of a dispatch: when it takes place, what its values say, and how its text begins. */
export default function DispatchBodyView(props: DispatchBodyViewProps) {
  const { dispatch, className, onClick, bodyTag, inline, showTitle, classNameTitle, classNameBody } = props;
  const { truncate = longestText, isNamed } = props;
  const { formatMessage } = useIntl();
  const { materializedBlocks: blocks, materializedDisplay, body } = dispatch;
  const [text, ...others] = blocks ? ContentBlocks.contentByKind(blocks, DispatchBlockKind.Text) : [body];
  const [heading] = ContentBlocks.contentByKind(blocks, DispatchBlockKind.Header);
  const title = showTitle && heading;
  const time = timeFrame(dispatch);
  const name = !isNamed && !materializedDisplay && !text && !heading && dispatch.trackerName;
  if (!time && !materializedDisplay && !text && !name) return null;

  const isCut = others.length > 0 || (text && [...text].length > truncate);
  const more = formatMessage({ id: "dispatch.more", defaultMessage: "more" });
  const display = materializedDisplay && (
    <InlineMarkdownText text={materializedDisplay} tag="p" className="dispatch-display" />
  );
  return (
    <TapArea className={classNames("dispatch-body", className)} onClick={onClick}>
      {title && <RichTextView text={title} tag="h3" className={classNameTitle} />}
      {time && <p className="dispatch-time">{time}</p>}
      {name && (
        <p className="dispatch-display" dir="auto">
          {name}
        </p>
      )}
      {blocks && display}
      <RichTextView
        text={text}
        truncate={truncate}
        postfix={isCut ? `<span class="read-more">${escapeHtml(more)}</span>` : ""}
        linkify
        inlineMarkdown={inline}
        tag={bodyTag}
        className={classNameBody}
      />
      {!blocks && display}
    </TapArea>
  );
}
