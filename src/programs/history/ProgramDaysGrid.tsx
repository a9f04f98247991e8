import type { Ref } from "react";
import { FormattedMessage } from "react-intl";
import type { ProgramDayEntry } from "../../core/programs/ProgramPlan";
import type { ProgramMeta } from "../../core/programs/programDays";
import { ImageSize } from "../../core/support/brand/ImageSize";
import { ImageUrl } from "../../core/support/brand/ImageUrl";
import { type Dayjs, dayjs, machineFormat } from "../../core/support/dates/dates";
import { say } from "../../locales/say";
import { takeLostFocus } from "../../ui/focus/lostFocus";
import Empty from "../../ui/loading/Empty";
import { planOf } from "../days/programDay";
import type { MemberProgram } from "../services/useProgramList";

type ProgramDaysGridProps = {
  program: MemberProgram;
  meta: ProgramMeta;
  kind: "content" | "lesson";
  /** "YYYY-MM-DD": whoever comes back from a task of that day finds its picture in view. */
  opened?: string;
  show: (date: Dayjs, day: number, entry: ProgramDayEntry) => void;
};

type ShownDay = { number: number; entry: ProgramDayEntry; url: string; title?: string };

const daysPerWeek = 7;
const circleSize = 128;

/** The program's days so far as pictures, the latest week first. */
export default function ProgramDaysGrid({ program, meta, kind, opened, show }: ProgramDaysGridProps) {
  const days = (planOf(program).days ?? []).slice(0, Math.max(meta.todayIs, 0));
  const shown = days.flatMap((entry, index) => pictured(entry, index + 1, kind));
  const weeks = [...new Set(shown.map(({ number }) => Math.ceil(number / daysPerWeek)))].reverse();
  if (weeks.length === 0)
    return (
      <Empty
        icon="images"
        title={<FormattedMessage id="admin.list.empty" defaultMessage="Nothing here yet" />}
      />
    );
  return weeks.map((week) => (
    <section key={week} className="days-grid">
      <h2>
        <FormattedMessage id="programs.week-number" defaultMessage="Week {week}" values={{ week }} />
      </h2>
      <div>
        {shown
          .filter(({ number }) => Math.ceil(number / daysPerWeek) === week)
          .map(({ number, entry, url, title }) => {
            const date = dayjs(program.startDate).add(number - 1, "day");
            return (
              <ProgramCircleImage
                key={number}
                ref={machineFormat(date) === opened ? goOnAt : undefined}
                url={url}
                title={title}
                onClick={() => show(date, number, entry)}
              />
            );
          })}
      </div>
    </section>
  ));
}

function pictured(entry: ProgramDayEntry | null, number: number, kind: "content" | "lesson"): ShownDay[] {
  if (!entry) return [];
  const lesson = entry.single?.find((item) => item?.variant === "lesson");
  const url = kind === "content" ? entry.cardImage?.url : lesson?.taskImage?.url;
  const title =
    kind === "content"
      ? say("programs.day-number", "Day {day}", { day: number })
      : entry.single?.[0]?.subtitle;
  return url ? [{ number, entry, url, title }] : [];
}

function goOnAt(circle: HTMLElement | null) {
  circle?.scrollIntoView({ block: "nearest" });
  // The day opens over it next, and gives the focus back to it.
  takeLostFocus(circle);
}

type CircleProps = { ref?: Ref<HTMLButtonElement>; url: string; title?: string; onClick: () => void };

function ProgramCircleImage({ ref, url, title, onClick }: CircleProps) {
  const picture = ImageUrl.getUrl(url, ImageSize.Card);
  return (
    <button ref={ref} type="button" className="plain-button program-circle" onClick={onClick}>
      <span
        style={{ width: circleSize, height: circleSize, backgroundImage: `url(${JSON.stringify(picture)})` }}
      />
      <span>{title}</span>
    </button>
  );
}
