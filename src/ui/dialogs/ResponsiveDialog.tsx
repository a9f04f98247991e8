import { Dialog } from "@mui/material";
import { type CSSProperties, type ReactNode, type SyntheticEvent, useId, useRef } from "react";
import { Platform } from "../../core/support/platform/Platform";
import EditorHeader from "../layout/EditorHeader";
import PartBoundary from "../loading/PartBoundary";
import { DialogTitleId } from "./DialogTitleId";
import { dialogName } from "./dialogName";
import LeavableDialog from "./LeavableDialog";
import SlideUp from "./SlideUp";

type ResponsiveDialogProps = {
  open?: boolean;
  close?: () => void;
  title?: ReactNode;
  /** Names the dialog for assistive technology when it shows no title. */
  label?: string;
  /** Replaces the default header. Without a `label`, the title of an `EditorHeader` there names the dialog. */
  header?: ReactNode;
  /** Layout on the web: "fluid", "wide", "slider", "prompt", "managed"; anything else is the standard one. */
  variant?: string;
  /** Of the box that holds the content, on the web. */
  style?: CSSProperties;
  arrow?: boolean;
  onSave?: () => void;
  pristine?: boolean;
  /** What is typed there is kept, or only looked for: a click beside the dialog closes it all the same. */
  losesNothing?: boolean;
  /** Only its own buttons close it. */
  noClose?: boolean;
  /** Asks before closing, on the phone. */
  confirm?: boolean;
  children?: ReactNode;
};

const webLayouts: Record<string, { paper: string; box?: string }> = {
  fluid: { paper: "WebDialogFluid", box: "dialog-margins" },
  wide: { paper: "WebDialogWide", box: "dialog-margins" },
  slider: { paper: "WebDialogOptions", box: "dialog-margins" },
  prompt: { paper: "WebPrompt" },
  managed: { paper: "WebDialog" },
};

/** The one dialog shell: a full-screen page on the phone, a centred dialog on the web. */
export default function ResponsiveDialog(props: ResponsiveDialogProps) {
  const { open = false, close, title = "", variant = "", style } = props;
  const { arrow, onSave, pristine, losesNothing, noClose } = props;
  const titleId = useId();
  const isMobile = Platform.isMobile;
  const isFilledIn = useRef(false);
  // Some owners keep it for the next opening.
  if (!open) isFilledIn.current = false;
  const fillIn = ({ target }: SyntheticEvent) => {
    // Its own bar only leads out.
    if (!(target as Element).closest(".editor-header")) isFilledIn.current = true;
  };
  const ownHeader = (
    <EditorHeader
      close={close}
      title={title}
      arrow={arrow}
      onSave={onSave}
      pristine={pristine}
      noClose={noClose}
      confirm={isMobile ? props.confirm : undefined}
      isUntouched={() => !isFilledIn.current}
    />
  );
  const spoken = typeof title === "string" && title ? title : props.label;
  const isNamedByHeader = props.header ? !spoken : title;
  const name = isNamedByHeader ? { "aria-labelledby": titleId } : dialogName(spoken);
  const header = <DialogTitleId value={titleId}>{props.header ?? ownHeader}</DialogTitleId>;
  // The header stays, and with it the way out.
  const children = (
    <LeavableDialog close={close}>
      <PartBoundary name={spoken}>{props.children}</PartBoundary>
    </LeavableDialog>
  );

  if (isMobile) {
    return (
      <Dialog
        fullScreen
        open={open}
        onInputCapture={fillIn}
        onClickCapture={fillIn}
        // Some fields are drawn by a finger. One that scrolls ends without it.
        onPointerUpCapture={fillIn}
        onClose={() => noClose || close?.()}
        slots={{ transition: SlideUp }}
        slotProps={{ paper: { className: "Dialog", ...name }, backdrop: { className: "WhiteBackdrop" } }}
      >
        {header}
        {children}
      </Dialog>
    );
  }
  const layout = webLayouts[variant];
  return (
    <Dialog
      maxWidth={false}
      open={open}
      onInputCapture={fillIn}
      onClose={(_event, reason) => {
        // A stray click is no reason to lose what was typed.
        const isStray = reason === "backdropClick" && isFilledIn.current && !losesNothing;
        if (!noClose && !isStray) close?.();
      }}
      slotProps={{ paper: { className: layout?.paper ?? "WebDialog", ...name } }}
    >
      {header}
      {layout ? (
        <div className={layout.box} style={style}>
          {children}
        </div>
      ) : (
        <div className="WebDialogScroll" style={style}>
          <div className="scroll-area">{children}</div>
        </div>
      )}
    </Dialog>
  );
}
