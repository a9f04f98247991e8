import type { ComponentType, ReactNode } from "react";

type DialogProps = { open?: boolean; close?: () => void };
type ModalHostProps<Options extends object> = DialogProps & {
  dialog?: ComponentType<Options & DialogProps>;
  opts: Options;
  className?: string;
  children?: ReactNode;
};

/** Makes a dialog when it opens and removes it when it closes, so each opening starts afresh. */
export default function ModalHost<Options extends object>(props: ModalHostProps<Options>) {
  const { dialog: DialogPart, opts, open, close, className, children } = props;
  return (
    <div>
      {children && <div className={className}>{children}</div>}
      {open && DialogPart && <DialogPart {...opts} close={close} open={open} />}
    </div>
  );
}
