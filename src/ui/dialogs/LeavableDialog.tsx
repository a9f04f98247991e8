import { createContext, type ReactNode, useContext } from "react";

const stay = () => {};
const LeaveContext = createContext(stay);

/**
 * Closes all dialogs around a component. A link in them calls it, since it may lead to the screen that lies below:
 * that one stays, with whatever is over it.
 */
export const useLeaveDialogs = () => useContext(LeaveContext);

/** Whether no dialog lies around a component. */
export const useIsOnScreen = () => useLeaveDialogs() === stay;

/** The content of a dialog that can be left so. */
export default function LeavableDialog({ close, children }: { close?: () => void; children: ReactNode }) {
  const leaveOuter = useLeaveDialogs();
  const leave = () => {
    close?.();
    leaveOuter();
  };
  return <LeaveContext value={leave}>{children}</LeaveContext>;
}
