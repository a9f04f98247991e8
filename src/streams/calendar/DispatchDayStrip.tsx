import { useMemo } from "react";
import { useAppContext } from "../../core/server/useSession";
import { type Dayjs, dayjs } from "../../core/support/dates/dates";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import type { LayoutDocument } from "../../pages/LayoutDocument";
import DayStrip from "./DayStrip";
import { type DayStatusConfig, dayCompletion, requiredCount } from "./dayCompletion";
import type { DaySpan } from "./daySpan";

type DispatchDayStripProps = {
  /** Says what a day asks for. */
  page?: LayoutDocument;
  dispatches?: readonly Dispatch[];
  date?: Dayjs | Date | string | null;
  days?: DaySpan;
  hasStatus?: boolean;
  className?: string;
  onClick?: (date: Dayjs) => void;
};

/** A strip of days that shows on which of them the entries of a page were written. */
export default function DispatchDayStrip(props: DispatchDayStripProps) {
  const { page, dispatches = [], date, days, hasStatus, className, onClick } = props;
  const { userId } = useAppContext();
  const config = date ? (page?.page?.status as DayStatusConfig | undefined) : undefined;
  // biome-ignore lint/correctness/useExhaustiveDependencies: with another date come other entries
  const marks = useMemo(() => {
    if (!config) return undefined;
    const required = requiredCount(config, dayjs(date), userId, dispatches);
    return {
      defaultStatus: { required },
      completion: dayCompletion(config, required, dispatches, days),
    };
  }, [config, dispatches, days, userId]);
  return (
    <DayStrip
      {...marks}
      days={days}
      className={className}
      hasStatus={hasStatus || marks?.completion !== undefined}
      onClick={onClick}
    />
  );
}
