/*
 * Writes the name that a dispatch stands under and, except in the simple variant, a small text
 * that goes with it. The title mode of the dispatch steers both parts: it decides whether the name
 * passes through the user service, and whether the small text names the author, gives a title or
 * is left out. With a click handler the name becomes a button; without one it is plain text.
 */
import type { CSSProperties, ReactNode, SyntheticEvent } from "react";
import { FormattedMessage } from "react-intl";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import UserNameText from "../../people/users/UserNameText";
import { UserService } from "../../people/users/UserService";
import { classNames } from "../../ui/layout/classNames";
import { asTitle, titleMode } from "./dispatchTitle";

type DispatchTitleLineProps = {
  dispatch: Dispatch;
  /** "split": a small line under the name. "simple": the name alone. Otherwise both on one line. */
  variant?: "split" | "simple";
  className?: string;
  style?: CSSProperties;
  onClick?: (event: SyntheticEvent) => void;
};

/** Whose dispatch it is, and who wrote it. */
export default function DispatchTitleLine({
  dispatch,
  variant,
  className,
  style,
  onClick,
}: DispatchTitleLineProps) {
  const { displayName, userId } = dispatch;
  // Some orgs shorten their people's names, not those of their swimlanes.
  const shown = titleMode(dispatch) === "swimlane" ? displayName : UserService.displayName(displayName);
  // Without a display name, the user's id is handed to a component that finds the name. The bdi
  // element keeps a name in a right-to-left script from reordering the text around it.
  const name = displayName ? <bdi>{shown}</bdi> : <UserNameText id={userId} />;
  // This variant ends here with a span, so it brings neither a heading nor the small text.
  if (variant === "simple") {
    return (
      <span className={className} style={style}>
        {onClick ? <OpenButton onClick={onClick}>{name}</OpenButton> : name}
      </span>
    );
  }
  return (
    <div className={classNames("dispatch-title", variant, className)} style={style}>
      <h2 className="dispatch-name">{onClick ? <OpenButton onClick={onClick}>{name}</OpenButton> : name}</h2>
      <SubText dispatch={dispatch} />
    </div>
  );
}

/** The keyboard's way into the dispatch. */
function OpenButton({
  onClick,
  children,
}: {
  onClick: (event: SyntheticEvent) => void;
  children: ReactNode;
}) {
  return (
    <button type="button" className="plain-button" onClick={onClick}>
      {children}
    </button>
  );
}

function SubText({ dispatch }: { dispatch: Dispatch }) {
  const mode = titleMode(dispatch);
  if (mode === "author") {
    return (
      <small className="text-muted">
        <FormattedMessage
          id="dispatch.by"
          defaultMessage="by {author}"
          values={{ author: <bdi key="author">{UserService.displayName(dispatch.authorName)}</bdi> }}
        />
      </small>
    );
  }
  // Outside user mode this is false, and an empty title is falsy too. Both end in null, so no
  // empty small element is left in the layout.
  const text = mode === "user" && asTitle(dispatch);
  return text ? (
    <small className="text-muted" dir="auto">
      {text}
    </small>
  ) : null;
}
