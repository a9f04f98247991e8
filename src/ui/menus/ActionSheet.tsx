import { Dialog, DialogTitle, List, ListItemButton } from "@mui/material";
import { type ReactNode, useId } from "react";
import { FormattedMessage, useIntl } from "react-intl";
import { Platform } from "../../core/support/platform/Platform";
import { dialogName } from "../dialogs/dialogName";
import ResponsiveDialog from "../dialogs/ResponsiveDialog";
import SlideUp from "../dialogs/SlideUp";
import { useSwipeDown } from "../dialogs/useSwipeDown";
import ActionMenuList, { type ActionMenuItem } from "./ActionMenuList";

type ActionSheetOptions = {
  title?: ReactNode;
  /** Any label ends the floating dialog with a row "Cancel". */
  cancelButton?: string;
  buttons?: ActionMenuItem[];
};

type ActionSheetProps = {
  opts?: ActionSheetOptions;
  show?: boolean;
  /** Gets the chosen row's id before the row's function runs; nothing on every other way of closing. */
  close?: (id?: string) => void;
  /** A bottom sheet, on phones. */
  bottom?: boolean;
  variant?: string;
  text?: ReactNode;
  selectedId?: string | number | null;
};

export default function ActionSheet(props: ActionSheetProps) {
  if (!props.show) return null;
  return props.bottom && Platform.isPhone ? <BottomSheet {...props} /> : <FloatingSheet {...props} />;
}

function SheetRows({ opts, text, close, selectedId, last }: ActionSheetProps & { last?: ReactNode }) {
  return (
    <>
      {text && <p className="sheet-text">{text}</p>}
      <List component="div">
        <ActionMenuList buttons={opts?.buttons} onClose={close} selected={selectedId} />
        {last}
      </List>
    </>
  );
}

function FloatingSheet(props: ActionSheetProps) {
  const { opts, close, variant } = props;
  const { formatMessage } = useIntl();
  return (
    <ResponsiveDialog
      open
      title={opts?.title}
      label={formatMessage({ id: "button.action", defaultMessage: "Action" })}
      variant={variant}
      close={() => close?.()}
    >
      <SheetRows
        {...props}
        last={
          opts?.cancelButton && (
            <ListItemButton
              component="button"
              className="menu-row"
              sx={{ color: "error.main" }}
              onClick={() => close?.()}
            >
              <FormattedMessage id="button.cancel" defaultMessage="Cancel" />
            </ListItemButton>
          )
        }
      />
    </ResponsiveDialog>
  );
}

function BottomSheet(props: ActionSheetProps) {
  const { opts, close } = props;
  const titleId = useId();
  const { formatMessage } = useIntl();
  const swipe = useSwipeDown(() => close?.());
  const menuLabel = formatMessage({ id: "button.action", defaultMessage: "Action" });
  const closeLabel = formatMessage({ id: "button.close", defaultMessage: "Close" });
  return (
    <Dialog
      open
      className="dialog-bottom"
      aria-labelledby={opts?.title ? titleId : undefined}
      onClose={() => close?.()}
      slots={{ transition: SlideUp }}
      slotProps={{ paper: { className: "BottomDialog", ...(!opts?.title && dialogName(menuLabel)) } }}
    >
      {opts?.title && <DialogTitle id={titleId}>{opts.title}</DialogTitle>}
      <div className="popup-dialog" {...swipe}>
        <SheetRows
          {...props}
          last={
            <ListItemButton
              component="button"
              className="menu-row"
              aria-label={closeLabel}
              sx={{ justifyContent: "center" }}
              onClick={() => close?.()}
            >
              <i aria-hidden className="fal fa-chevron-down" />
            </ListItemButton>
          }
        />
      </div>
    </Dialog>
  );
}
