import { Box } from "@mui/material";
import { useEffect, useState } from "react";
import { useSearchParams } from "react-router";
import { AppContext } from "../../core/server/AppContext";
import { useSession } from "../../core/server/useSession";
import { dayjs, machineFormat } from "../../core/support/dates/dates";
import LayoutPage from "../../pages/LayoutPage";
import { DispatchEditor } from "../../ui/embedded";
import ScreenTitle from "../../ui/layout/ScreenTitle";
import { useLeaveScreen } from "../../ui/layout/useLeaveScreen";
import { restoreProgramContext } from "../days/restoreProgramContext";
import WikiPageDialog from "../wiki/WikiPageDialog";
import ManagedLayoutDialog from "./ManagedLayoutDialog";

type ActionScreenProps = { action?: string; id?: string; date?: string; opts?: string };

/** One thing to do, opened by its address: an entry to write, a page to read, a form to fill in. */
export default function ActionScreen(props: ActionScreenProps) {
  return <Action key={Object.values(props).join()} {...props} />;
}

function Action({ action, id = "", date, opts = "" }: ActionScreenProps) {
  const session = useSession();
  const [isOpen, setOpen] = useState(true);
  const leave = useLeaveScreen();
  const [started] = useSearchParams();
  // biome-ignore lint/correctness/useExhaustiveDependencies: once, when the action begins
  useEffect(() => {
    restoreProgramContext(started.get("program"), started.get("day"));
    // What is written later belongs to no program's day.
    return () => AppContext.clearProgramContext();
  }, []);
  const close = () => {
    setOpen(false);
    leave();
  };
  if (!isOpen) return null;
  switch (action) {
    case "dispatch": {
      const day = dayjs(date);
      return (
        <DispatchEditor
          open
          opts={{
            tracker: id,
            date: machineFormat(day.isValid() ? day : dayjs()),
            default: "hidden",
            data: session.getNavigationOptions(opts),
          }}
          close={close}
        />
      );
    }
    case "wiki":
      return <WikiPageDialog open id={id} close={close} />;
    case "layout":
      return <LayoutPage id={id} scroll />;
    case "form":
      return <ManagedLayoutDialog open opts={{ id }} close={close} />;
    default:
      return (
        <Box sx={{ px: 2 }}>
          <ScreenTitle id="action.unknown" label="Unknown action" />
          <p>
            {action}:{id}
          </p>
        </Box>
      );
  }
}
