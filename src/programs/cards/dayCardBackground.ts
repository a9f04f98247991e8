import type { CSSProperties } from "react";
import type { ProgramMeta } from "../../core/programs/programDays";
import { UnlockSchedule } from "../../core/programs/UnlockSchedule";
import { ImageSize } from "../../core/support/brand/ImageSize";
import { ImageUrl } from "../../core/support/brand/ImageUrl";
import { dayjs } from "../../core/support/dates/dates";
import { planOf, type SeriesKindWithPlan } from "../days/programDay";
import { isAlowed } from "../days/programTasks";
import type { MemberProgram } from "../services/useProgramList";

/** The picture of the program's day once it is open, else that of the series, else the day's colours. */
export function dayCardBackground(
  date: string,
  program: MemberProgram | undefined,
  meta: ProgramMeta | undefined,
  series: readonly SeriesKindWithPlan[],
): CSSProperties {
  const { days, program: rules } = planOf(program);
  const day = meta?.active ? days?.[meta.todayIs - 1] : undefined;
  const start = day?.gradientStart ?? "#666";
  const stop = day?.gradientEnd ?? "#222";
  const isOpen = isAlowed(UnlockSchedule.isIncluded(rules?.lock, date), rules?.lockFor ?? "everyone");
  const own = isOpen ? day?.cardImage?.url : undefined;
  const picture = own ? ImageUrl.getUrl(own, ImageSize.Card) : seriesPicture(date, series[0]);
  return {
    backgroundColor: start,
    backgroundImage: picture
      ? `url(${JSON.stringify(picture)})`
      : `linear-gradient(to bottom, ${start}, ${stop})`,
  };
}

function seriesPicture(date: string, kind: SeriesKindWithPlan | undefined): string | undefined {
  const { cards, mode } = planOf(kind).options ?? {};
  if (!cards?.path) return undefined;
  const address = cards.path.replace(/\$date/gi, dayjs(date).format(cards.format || "YYYY-MM-DD"));
  return `${ImageUrl.getUrl(address, ImageSize.Card)}?${mode?.hash ?? ""}`;
}
