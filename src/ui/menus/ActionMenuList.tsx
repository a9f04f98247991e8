import { Button, ListItemButton } from "@mui/material";
import { Fragment, lazy, type ReactNode, Suspense, useEffect, useRef, useState } from "react";
import { isMissing } from "../../core/support/documents/isMissing";
import type { FileDropZoneProps } from "../files/FileDropZone";
import ConfirmDeleteButton from "../forms/ConfirmDeleteButton";
import ColorSwatch from "../icons/ColorSwatch";
import { classNames } from "../layout/classNames";
import { retriable } from "../loading/retriable";

const FileDropZone = lazy(retriable(() => import("../files/FileDropZone")));

/** Long enough that a second tap on a row that is already acting does nothing. */
const choiceLockTime = 1500;

export type ActionMenuItem = {
  label: ReactNode;
  fn?: () => void;
  id?: string | number | null;
  /** Icon class text. */
  icon?: string;
  /** Colour name. */
  color?: string;
  /** False leaves the row out. */
  condition?: unknown;
  divider?: boolean;
  readonly?: boolean;
  selected?: boolean;
  fileHandler?: { onDrop: FileDropZoneProps["onDrop"] };
  fileAccept?: string[];
};

type ActionMenuListProps = {
  buttons?: ActionMenuItem[];
  onClose?: (id: string) => void;
  /** Id of the selected row. */
  selected?: string | number | null;
  /** "button" gives outlined buttons, anything else list rows. */
  variant?: string;
  /** True while a request is under way; no row can be chosen then. */
  network?: boolean;
  onDelete?: () => void;
  deleteId?: string;
};

/** The rows of an action menu, without a container: the owner places them in a list. */
export default function ActionMenuList(props: ActionMenuListProps) {
  const { buttons = [], onClose, selected, variant, network, onDelete, deleteId } = props;
  const [isLocked, setLocked] = useState(false);
  const lock = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(lock.current), []);

  const choose = (item: ActionMenuItem) => {
    if (lock.current !== undefined) return;
    lock.current = setTimeout(() => {
      lock.current = undefined;
      setLocked(false);
    }, choiceLockTime);
    setLocked(true);
    onClose?.(String(item.id ?? ""));
    item.fn?.();
  };

  const isSelected = (item: ActionMenuItem) =>
    Boolean(item.selected) || (!isMissing(item.id) && item.id === selected);

  const row = (item: ActionMenuItem) => {
    const content = (
      <>
        {item.color && <ColorSwatch color={item.color} size={12} />}
        {item.icon && <i aria-hidden className={classNames(item.icon, "fa-fw menu-icon")} />}
        <span className="menu-label">{item.label}</span>
      </>
    );
    if (item.divider) {
      return (
        <div className="menu-divider">
          {item.color && <ColorSwatch color={item.color} size={12} />}
          {item.label}
        </div>
      );
    }
    const { fileHandler } = item;
    if (fileHandler) {
      // The zone around it is the button.
      const face = (
        <div
          className={classNames(
            "menu-row menu-drop",
            isSelected(item) && "Mui-selected",
            (isLocked || network) && "Mui-disabled",
          )}
        >
          {item.icon && <i aria-hidden className={`far ${item.icon} fa-fw menu-icon`} />}
          <span className="menu-label">{item.label}</span>
        </div>
      );
      return (
        <Suspense fallback={face}>
          <FileDropZone
            onDrop={(...dropped) => {
              onClose?.(String(item.id ?? ""));
              fileHandler.onDrop(...dropped);
            }}
            accept={item.fileAccept}
            style={{ display: "block" }}
          >
            {face}
          </FileDropZone>
        </Suspense>
      );
    }
    if (item.readonly) return <div className="menu-row menu-text">{content}</div>;
    // A row that can't be chosen for a while ignores the tap, but keeps its focus, or has it back from a dialog that
    // closes meanwhile. While locked it keeps its looks, too.
    const look = network && "Mui-disabled";
    const button = {
      "aria-disabled": isLocked || network || undefined,
      "aria-current": isSelected(item) || undefined,
      onClick: () => network || choose(item),
    };
    if (variant === "button") {
      return (
        <Button
          {...button}
          className={classNames(look)}
          variant="outlined"
          fullWidth
          sx={{ my: 0.5, gap: 1 }}
        >
          {content}
        </Button>
      );
    }
    return (
      <ListItemButton
        component="button"
        {...button}
        className={classNames("menu-row", look)}
        selected={isSelected(item)}
      >
        {content}
      </ListItemButton>
    );
  };

  return (
    <>
      {buttons
        .filter((item) => item.condition !== false)
        .map((item, index) => (
          <Fragment key={item.id ?? index}>{row(item)}</Fragment>
        ))}
      {onDelete && <ConfirmDeleteButton onDelete={onDelete} deleteId={deleteId} />}
    </>
  );
}
