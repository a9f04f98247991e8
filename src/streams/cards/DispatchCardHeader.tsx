import type { SyntheticEvent } from "react";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import { classNames } from "../../ui/layout/classNames";
import DispatchCardMenu from "./DispatchCardMenu";
import type { DispatchDisplayAction } from "./DispatchDisplayAction";
import DispatchProfileImage from "./DispatchProfileImage";
import DispatchTitleLine from "./DispatchTitleLine";

type DispatchCardHeaderProps = {
  dispatch: Dispatch;
  onClick?: (event?: SyntheticEvent) => void;
  onProfile?: (event?: SyntheticEvent) => void;
  onActionEvent?: (action: DispatchDisplayAction) => void;
  className?: string;
};

export default function DispatchCardHeader(props: DispatchCardHeaderProps) {
  const { dispatch, onClick, onProfile, onActionEvent, className } = props;
  return (
    <header className={classNames("dispatch-header", className)}>
      <DispatchProfileImage dispatch={dispatch} onProfile={onProfile} />
      <DispatchTitleLine dispatch={dispatch} variant="split" onClick={onClick} />
      <DispatchCardMenu dispatch={dispatch} action={onActionEvent} />
    </header>
  );
}
