import { TrackerAdminModel } from "../../../core/entities/TrackerAdminModel";
import { useWatchedList } from "../../../core/entities/useWatchedList";
import { adminGraphql } from "../../../core/server/graphql";
import { safeParse } from "../../../core/support/documents/safeParse";

const trackerSchemas = adminGraphql(`
  query trackerSchemas($org: Uuid!) { trackers(org: $org) { id name schemaText } }
`);

type Schema = { properties?: Record<string, { title?: string } | undefined> };

type MetricOptionsProps = {
  id: string;
  /** Where a text holds the entry's values: "values.". */
  before?: string;
};

/** What members enter in trackers, by the titles that they read there: offered to the text field that has this list. */
export default function MetricOptions({ id, before = "" }: MetricOptionsProps) {
  const trackers = useWatchedList(
    () => TrackerAdminModel.Instance.watch(trackerSchemas),
    (data) => data.trackers,
  );
  const metrics = (trackers ?? []).flatMap(({ name, schemaText }) =>
    Object.entries(safeParse<Schema>(schemaText, {})?.properties ?? {}).map(([key, metric]) => ({
      value: before + key,
      label: `${metric?.title || key} (${name})`,
    })),
  );
  return (
    <datalist id={id}>
      {metrics.map((metric, index) => (
        <option key={index} {...metric} />
      ))}
    </datalist>
  );
}
