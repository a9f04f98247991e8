import { AppContext } from "../../core/server/AppContext";
import { useLatest } from "../../core/support/state/useLatest";
import { trackerLevel } from "../../dispatch/address/entryAddress";
import ReadersNote from "../../dispatch/form/ReadersNote";
import { loadTracker } from "../../dispatch/loadTracker";
import type { LayoutDocument } from "../LayoutDocument";
import { savedTrackers } from "./formDraft";

type FormReadersProps = {
  layout: LayoutDocument;
  /** Whose page it is. */
  context?: string;
};

/** Who will read what is filled in here. */
export default function FormReaders({ layout, context }: FormReadersProps) {
  const { data: levels } = useLatest(() => levelsOf(layout), [layout]);
  const isAboutOthers = context !== undefined && context !== AppContext.userId;
  return levels?.map((level) => <ReadersNote key={level} level={level} isAboutOthers={isAboutOthers} />);
}

async function levelsOf(layout: LayoutDocument) {
  const trackers = await Promise.all(savedTrackers(layout).map((id) => loadTracker(id)));
  return [...new Set(trackers.map(({ schema }) => trackerLevel(schema.$options)))];
}
