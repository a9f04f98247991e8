import { IconButton } from "@mui/material";
import { lazy, Suspense, useState } from "react";
import { useIntl } from "react-intl";
import { AppContext } from "../../core/server/AppContext";
import { RuleEngine } from "../../expressions/conditions/RuleEngine";
import { retriable } from "../loading/retriable";

// The sheet is a dialog, whose header can hold this menu.
const ActionSheet = lazy(retriable(() => import("./ActionSheet")));

export type EditorAction = {
  title: string;
  icon?: string;
  /** Condition text; the action is offered only while it holds. */
  rule?: string;
  [field: string]: unknown;
};

type EditorActionsMenuProps<Action extends EditorAction = EditorAction> = {
  actions: Action[];
  onAction?: (action: Action) => void;
};

export default function EditorActionsMenu({ actions, onAction }: EditorActionsMenuProps) {
  const [isOpen, setOpen] = useState(false);
  const { formatMessage } = useIntl();
  const offered = () => {
    const context = { userId: AppContext.userId };
    return actions.filter(({ rule }) => !rule || RuleEngine.run(rule, context));
  };
  return (
    <>
      <IconButton
        aria-label={formatMessage({ id: "button.action", defaultMessage: "Action" })}
        aria-haspopup="dialog"
        aria-expanded={isOpen}
        onClick={() => setOpen(true)}
        sx={{ width: 48, height: 48, fontSize: 18 }}
      >
        <i aria-hidden className="fal fa-ellipsis-v" />
      </IconButton>
      {isOpen && (
        <Suspense>
          <ActionSheet
            show
            variant="slider"
            close={() => setOpen(false)}
            opts={{
              cancelButton: formatMessage({ id: "button.cancel", defaultMessage: "Cancel" }),
              buttons: offered().map((action) => ({
                label: action.title,
                icon: action.icon,
                fn: () => onAction?.(action),
              })),
            }}
          />
        </Suspense>
      )}
    </>
  );
}
