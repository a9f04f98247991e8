import { Button, Fade, IconButton } from "@mui/material";
import { type ReactNode, useContext, useEffect, useRef, useState } from "react";
import { FormattedMessage, useIntl } from "react-intl";
import { AppContext } from "../../core/server/AppContext";
import BackKeyButton from "../dialogs/BackKeyButton";
import { DialogTitleId } from "../dialogs/DialogTitleId";
import DiscardConfirmBar from "../dialogs/DiscardConfirmBar";
import { takeLostFocus } from "../focus/lostFocus";
import { whenSettled } from "../forms/whenSettled";
import EditorActionsMenu, { type EditorAction } from "../menus/EditorActionsMenu";
import type { Stopwatch } from "../stopwatch/Stopwatch";
import StopwatchText from "../stopwatch/StopwatchText";

type EditorHeaderProps = {
  close?: () => void;
  title?: ReactNode;
  /** Asks whether to keep editing before it closes. */
  confirm?: boolean;
  /** Then the back key of a phone needs no answer: who opened it by mistake may know no other way out. */
  isUntouched?: () => boolean;
  noClose?: boolean;
  arrow?: boolean;
  onSave?: () => void;
  pristine?: boolean;
  actions?: EditorAction[];
  // Owners take back the records they gave, with fields of their own.
  // biome-ignore lint/suspicious/noExplicitAny: see above
  onAction?: (action: any) => void;
  timer?: Stopwatch;
};

/** The bar at the top of every editor page and dialog. */
export default function EditorHeader(props: EditorHeaderProps) {
  const { close, title, confirm, isUntouched, noClose, arrow, onSave, pristine } = props;
  const { actions, onAction, timer } = props;
  const [isConfirming, setConfirming] = useState<boolean>();
  const { formatMessage } = useIntl();
  const leaving = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(leaving.current), []);
  const leave = () => (confirm === true ? setConfirming(true) : close?.());

  return (
    <div className="editor-header">
      {isConfirming && (
        <DiscardConfirmBar
          onConfirm={() => {
            close?.();
            leaving.current = setTimeout(() => setConfirming(false));
          }}
          onCancel={() => setConfirming(false)}
        />
      )}
      <Fade in appear timeout={200}>
        {/* Stays behind the question, which stops no timer. */}
        <div className="editor-header-bar" style={isConfirming ? { display: "none" } : undefined}>
          {noClose !== true && <BackKeyButton onPress={() => (isUntouched?.() ? close?.() : leave())} />}
          {noClose !== true && (
            <IconButton
              key={String(isConfirming)}
              // After the question the focus comes back to what asked it, unless the dialog closes.
              ref={isConfirming === false ? takeLostFocus : undefined}
              aria-label={formatMessage({ id: "button.close", defaultMessage: "Close" })}
              onClick={leave}
              sx={{ width: 48, height: 48, ml: -1, color: "text.primary", fontSize: 18 }}
            >
              <i aria-hidden className={arrow ? "fas fa-arrow-left" : "fas fa-times"} />
            </IconButton>
          )}
          {timer && <StopwatchText timer={timer} />}
          <h2 id={useContext(DialogTitleId)} className="editor-header-title">
            {title}
          </h2>
          {onSave && (
            <Button
              size="small"
              variant="outlined"
              color={AppContext.actionColor as "primary" | "secondary"}
              disabled={pristine}
              onClick={whenSettled(onSave)}
            >
              <FormattedMessage id="button.save" defaultMessage="Save" />
            </Button>
          )}
          {actions && <EditorActionsMenu actions={actions} onAction={onAction} />}
        </div>
      </Fade>
    </div>
  );
}
