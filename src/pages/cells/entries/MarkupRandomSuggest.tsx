import { Button } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { machineFormat } from "../../../core/support/dates/dates";
import type { DispatchEditorOptions } from "../../../streams/editor/DispatchEditorOptions";
import { DispatchEditor } from "../../../ui/embedded";
import FaIcon from "../../../ui/icons/FaIcon";
import type { CellProps } from "../CellProps";

type SuggestSettings = {
  actions?: { activity?: string; weight?: number }[];
  dispatch?: { tracker?: string };
};

/** Suggests something to do, and lets the member write down that they did it. */
export default function MarkupRandomSuggest({ cell, date }: CellProps<SuggestSettings>) {
  const [opts, setOpts] = useState<DispatchEditorOptions>();
  const suggest = () => {
    const activity = pickWeighted(cell.actions ?? [], Math.random());
    if (!activity) return;
    setOpts({
      date: date && machineFormat(date),
      tracker: cell.dispatch?.tracker,
      data: { suggested: activity, activity: "movement" },
    });
  };
  return (
    <>
      <Button startIcon={<FaIcon icon="far fa-plus" />} onClick={suggest}>
        {cell.title || <FormattedMessage id="button.suggest" defaultMessage="Suggest" />}
      </Button>
      {opts && <DispatchEditor open opts={opts} close={() => setOpts(undefined)} />}
    </>
  );
}

/** Picks by weight; `chance` lies between 0 and 1. */
function pickWeighted(
  actions: readonly { activity?: string; weight?: number }[],
  chance: number,
): string | undefined {
  const pot = actions.flatMap(({ activity, weight }) => Array.from({ length: weight || 1 }, () => activity));
  return pot[Math.floor(chance * pot.length)];
}
