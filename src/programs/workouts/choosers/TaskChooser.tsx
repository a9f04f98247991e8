/*
 * Lets the member choose a workout, first its kind by tab and then one of that kind by card, and
 * hands the choice to `start`. `tabsOf` settles which kinds are offered, and `firstChoice` where
 * the chooser opens. From then on one state, the pair of variant and index, decides the tab, the
 * card and the introduction. What the task's `query` finds is listed below as history.
 */
import { Button, Tab, Tabs } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { useDispatches } from "../../../dispatch/service/useDispatches";
import { useLastingState } from "../../../ui/layout/thrownPage";
import IncompleteNote from "../../../ui/loading/IncompleteNote";
import type { ContentTask } from "../../content/ContentTask";
import type { WorkoutChoice } from "../../content/contentRun";
import RecentHistoryTable from "./RecentHistoryTable";
import VariantCardSlider from "./VariantCardSlider";
import VariantIntro from "./VariantIntro";
import "./choosers.css";

type TaskChooserProps = {
  task: ContentTask;
  /** The workout that was left in between. */
  begun?: WorkoutChoice;
  start: (choice: WorkoutChoice, title: string) => void;
};

/** One workout out of several, by kind. It opens on the first, or on the one that was left in between. */
export default function TaskChooser({ task, begun, start }: TaskChooserProps) {
  const { variants = {}, query } = task;
  const chooser = tabsOf(task);
  // Kept as a pair, because an index means something only within the list of its variant.
  const [{ variant, index }, choose] = useLastingState("chosen workout", firstChoice(task, begun));
  const [isPanning, setPanning] = useState(false);
  const { data: history = [], ...state } = useDispatches({ query });
  // Without any tab `variant` is undefined. The empty defaults keep the lookups from failing, and
  // a missing option disables "Next".
  const options = variants[variant ?? ""] ?? [];
  const option = options[index];
  const next = () => {
    if (!variant || !option) return;
    // "light" and "Morning Run" become "Light workout: morning run".
    start({ variant, index }, sentence(`${variant} workout: ${option.title ?? ""}`));
  };
  // The slider takes its position as a default, so its key makes each tab mount a new one. The
  // part below is hidden during a pan rather than removed, which keeps its room in the layout.
  return (
    <div className="chooser">
      {variant && (
        <Tabs
          variant="fullWidth"
          value={variant}
          onChange={(_, chosen) => {
            // The old index could lie past the end of the other list.
            choose({ variant: chosen, index: 0 });
            // The cards that were being moved are gone.
            setPanning(false);
          }}
        >
          {chooser.map((tab) => (
            <Tab key={tab.variant} value={tab.variant} label={tab.title} />
          ))}
        </Tabs>
      )}
      {options.length > 0 && (
        <VariantCardSlider
          key={variant}
          options={options}
          defaultCursor={index}
          onSelect={(chosen) => choose({ variant, index: chosen })}
          onPan={setPanning}
        />
      )}
      <div className="chooser-more" style={{ visibility: isPanning ? "hidden" : undefined }}>
        {option && <VariantIntro option={option} />}
        <Button size="large" variant="outlined" disabled={!option} onClick={next}>
          <FormattedMessage id="button.next" defaultMessage="Next" />
        </Button>
        <IncompleteNote {...state} />
        <RecentHistoryTable ls={history} />
      </div>
    </div>
  );
}

/** Those that have workouts. Where the author named no tabs, each list is one. */
function tabsOf({ chooser = [], variants = {} }: ContentTask) {
  const tabs: typeof chooser =
    chooser.length > 0 ? chooser : Object.keys(variants).map((variant) => ({ variant }));
  // The filter runs after the tabs are settled: if the author named tabs and none of them has
  // workouts, there is no tab, and the keys of `variants` don't step in.
  return tabs
    .filter(({ variant }) => variants[variant]?.length)
    .map(({ variant, title }) => ({ variant, title: title || sentence(variant) }));
}

/**
 * What was begun holds only while its tab is offered and its index still finds a workout.
 * Otherwise it is the first card of the first tab, whose variant is undefined if there are no
 * tabs.
 */
function firstChoice(task: ContentTask, begun?: WorkoutChoice) {
  const { variants = {} } = task;
  const chooser = tabsOf(task);
  const isThere = begun && chooser.some(({ variant }) => variant === begun.variant);
  return isThere && variants[begun.variant]?.[begun.index]
    ? begun
    : { variant: chooser[0]?.variant, index: 0 };
}

/**
 * Lowers all but the first letter, so "HIIT" becomes "Hiit".
 */
const sentence = (text: string) => text.charAt(0).toUpperCase() + text.slice(1).toLowerCase();
