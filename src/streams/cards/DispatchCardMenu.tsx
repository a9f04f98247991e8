import { useEffect, useRef, useState } from "react";
import { FormattedMessage, useIntl } from "react-intl";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import { UserService } from "../../people/users/UserService";
import OwnClicks from "../../ui/files/OwnClicks";
import FaIcon from "../../ui/icons/FaIcon";
import { classNames } from "../../ui/layout/classNames";
import ActionSheet from "../../ui/menus/ActionSheet";
import { DispatchDisplayRules } from "../detail/DispatchDisplayRules";
import { runMenuAction } from "../detail/runMenuAction";
import { DispatchDisplayAction, isDisplayAction } from "./DispatchDisplayAction";

type DispatchCardMenuProps = {
  dispatch: Dispatch;
  /** Opens what the card shows itself. */
  action?: (action: DispatchDisplayAction) => void;
  className?: string;
};

/** The dots of a card, and what they offer. */
export default function DispatchCardMenu({ dispatch, action, className }: DispatchCardMenuProps) {
  const [isOpen, setOpen] = useState(false);
  const { formatMessage } = useIntl();
  const button = useRef<HTMLButtonElement>(null);
  const heir = useRef<HTMLElement>(undefined);
  // A deleted card leaves the focus to its neighbour.
  useEffect(() => () => heir.current?.focus(), []);
  const act = (shown: DispatchDisplayAction) => {
    if (shown === DispatchDisplayAction.Delete) heir.current = neighbourOf(button.current!);
    action?.(shown);
  };
  if (cardActions(dispatch).length === 0) return null;
  return (
    <>
      <button
        ref={button}
        type="button"
        className={classNames("plain-button dispatch-menu", className)}
        aria-label={formatMessage({ id: "options.title", defaultMessage: "Options" })}
        aria-haspopup="dialog"
        onClick={() => setOpen(true)}
      >
        <FaIcon icon="fal fa-ellipsis-v" />
      </button>
      {isOpen && (
        <OwnClicks>
          <CardSheet dispatch={dispatch} action={act} close={() => setOpen(false)} />
        </OwnClicks>
      )}
    </>
  );
}

function neighbourOf(menu: HTMLElement): HTMLElement | undefined {
  const menus = [...document.querySelectorAll<HTMLElement>(".dispatch-menu")];
  const place = menus.indexOf(menu);
  return menus[place + 1] ?? menus[place - 1];
}

/** The list of participants belongs to the opened dispatch. */
const cardActions = (dispatch: Dispatch) =>
  DispatchDisplayRules.getDispatchActions(dispatch, true).filter(({ action }) => action !== "participants");

function CardSheet({ dispatch, action, close }: DispatchCardMenuProps & { close: () => void }) {
  const { formatMessage } = useIntl();
  const question = formatMessage({
    id: "confirm.delete",
    defaultMessage: "Are you sure you want to delete?",
  });
  return (
    <ActionSheet
      bottom
      show
      variant="slider"
      close={close}
      opts={{
        title: (
          <FormattedMessage
            id="dispatch.post-for"
            defaultMessage="Post for {name}"
            values={{ name: UserService.displayName(dispatch.displayName) }}
          />
        ),
        cancelButton: "button.cancel",
        buttons: cardActions(dispatch).map((entry) => ({
          id: entry.action,
          icon: entry.icon,
          label: formatMessage({ id: entry.id, defaultMessage: entry.title }),
          fn: () =>
            runMenuAction(entry.action, dispatch, {
              question,
              show: (shown) => isDisplayAction(shown) && action?.(shown),
            }),
        })),
      }}
    />
  );
}
