import type { SettingsOf } from "../cells/cellKinds";
import type { MarkupCellConfig } from "../cells/MarkupCellConfig";
import type { MarkupCellKind } from "../cells/MarkupCellKind";

type Samples = { [Kind in MarkupCellKind]?: (MarkupCellConfig & SettingsOf<Kind>)[] };

/** What a coaching organisation would write for each kind of cell. "$store" holds the gallery's dispatches. */
export const cellSamples: Samples = {
  simpleTable: [
    {
      title: "Opening hours",
      data: {
        rows: [
          ["Monday to Friday", "7:00 – 20:00"],
          ["Saturday", "9:00 – 14:00"],
          ["Sunday", "closed"],
        ],
      },
    },
  ],
};
