import { Box } from "@mui/material";
import { useState } from "react";
import { dashboardDate } from "../../core/support/dates/dashboardDate";
import { dayjs, machineFormat } from "../../core/support/dates/dates";
import { LayoutMetrics } from "../../core/support/platform/LayoutMetrics";
import { useLeaveScreen } from "../../ui/layout/useLeaveScreen";
import { useProgramList } from "../services/useProgramList";
import ProgramCalendarMonth from "./ProgramCalendarMonth";

const monthsBack = 48;
const monthsShown = 54;

/** The member's programs over the months. A day leads back to the screen that shows it. */
export default function ProgramCalendarScreen() {
  const [chosen] = useState(dashboardDate.load);
  const [months] = useState(() => {
    const first = dayjs().startOf("month").subtract(monthsBack, "month");
    return Array.from({ length: monthsShown }, (_, index) => first.add(index, "month"));
  });
  const { data: programs = [] } = useProgramList();
  const leave = useLeaveScreen();
  const choose = (day: string) => {
    dashboardDate.save(dayjs(day));
    leave();
  };
  return (
    <Box sx={{ height: LayoutMetrics.calcHeight(LayoutMetrics.header), overflowY: "auto", px: 1 }}>
      {months.map((month) => (
        <ProgramCalendarMonth
          key={machineFormat(month, ProgramCalendarMonth.monthKey)}
          dateObject={month}
          programs={programs}
          active={chosen}
          onClick={choose}
        />
      ))}
    </Box>
  );
}
