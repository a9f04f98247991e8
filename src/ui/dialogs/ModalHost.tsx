import type { ComponentType, ReactNode } from "react";
import PartBoundary from "../loading/PartBoundary";

type ModalHostProps = {
  // The host hands its options through; only the dialog knows their types.
  // biome-ignore lint/suspicious/noExplicitAny: any component can be a dialog
  dialog?: ComponentType<any>;
  opts?: Record<string, unknown>;
  open?: boolean;
  close?: () => void;
  className?: string;
  children?: ReactNode;
};

/** Makes a dialog when it opens and removes it when it closes, so each opening starts afresh. */
export default function ModalHost(props: ModalHostProps) {
  const { dialog: DialogPart, opts, open, close, className, children } = props;
  return (
    <div>
      {children && <div className={className}>{children}</div>}
      {open && DialogPart && (
        <PartBoundary>
          <DialogPart {...opts} close={close} open={open} />
        </PartBoundary>
      )}
    </div>
  );
}
