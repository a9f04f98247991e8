import { useState } from "react";
import { useLocation, useNavigate, useSearchParams } from "react-router";

type Opened = { program?: string; tab?: string };

/**
 * The program that is open, and its tab. On a screen of their own they stand in the address: "Back" closes the program,
 * and whoever was led on from it comes back to it.
 */
export function useOpenedProgram(isInDialog = false) {
  const [held, hold] = useState<Opened>({});
  const [address, setAddress] = useSearchParams();
  const { state } = useLocation();
  const navigate = useNavigate();
  const opened: Opened = isInDialog ? held : Object.fromEntries(address);

  const open = (program: string) => {
    if (isInDialog) hold({ program });
    else setAddress({ program }, { state: { isFromList: true } });
  };
  const showTab = (tab: string) => {
    if (isInDialog) hold({ ...held, tab });
    else setAddress({ ...opened, tab }, { replace: true, state });
  };
  const close = () => {
    if (isInDialog) hold({});
    else if (state?.isFromList) navigate(-1);
    else setAddress({}, { replace: true });
  };
  return { ...opened, open, showTab, close };
}
