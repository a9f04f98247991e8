import { Box, Fade } from "@mui/material";
import { useId, useMemo } from "react";
import { useIntl } from "react-intl";
import { isMissing } from "../../core/support/documents/isMissing";
import { getPath } from "../../core/support/documents/paths";
import { storedNumber, unmistakable } from "../../core/support/numbers/numbers";
import { isolated } from "../../locales/isolated";
import { LayoutPage } from "../../ui/embedded";
import { Dispatch } from "../record/Dispatch";
import { Tracker } from "../trackers/Tracker";
import type { DisplayProperty } from "./DisplayProperty";
import DrawnValue from "./DrawnValue";
import { displayKindOf } from "./displayKindOf";
import { isValueShown } from "./isValueShown";
import ValueRow from "./ValueRow";

type TrackerValuesProps = { tracker: Tracker; dispatch: Dispatch };

/** The values of one entry as its tracker's schema describes them. */
export default function TrackerValues({ tracker, dispatch }: TrackerValuesProps) {
  const { locale } = useIntl();
  const schema = useMemo(() => tracker.schema, [tracker]);
  const computed = useMemo(
    () => Dispatch.processComputes(dispatch.values ?? {}, tracker),
    [dispatch, tracker],
  );
  const entry = useMemo(() => withComputed(dispatch, computed, pageValue), [dispatch, computed]);
  const counted = useMemo(() => withComputed(dispatch, computed, ruleValue), [dispatch, computed]);
  const store = useMemo(() => [entry], [entry]);
  const digest = useId();
  const layoutId = Tracker.getLayoutId("display", schema, counted);
  if (layoutId) {
    return (
      <LayoutPage
        id={layoutId}
        context={entry.userId}
        date={entry.when}
        scroll={false}
        shared={entry.values}
        dispatchStore={store}
        dispatchStoreDigest={`${digest}${entry.updatedAt}`}
      />
    );
  }

  const showsEmpty = (schema.$options?.emptyValues ?? "show") === "show";
  const shown = Object.entries(schema.properties as Record<string, DisplayProperty>)
    .map(([key, property]) => {
      const kind = displayKindOf(property);
      return {
        key,
        property,
        kind,
        value: kind.valueIn
          ? kind.valueIn(entry.values, property)
          : (computed[key] ?? getPath(entry.values, key)),
        label: isolated(property.title || key, locale),
        dispatch: entry,
      };
    })
    .filter(({ property, value }) => isValueShown(property.$display?.rule, value, counted));
  const beside = showsEmpty ? shown : shown.filter(({ value }) => !isEmpty(value));
  const rows = shown.filter(
    ({ kind, value }) => (kind.cell || kind.row) && (showsEmpty || !isMissing(value)),
  );

  return (
    <Fade in appear timeout={800}>
      <div>
        {beside.map(({ key, ...value }) => (
          <DrawnValue key={key} draw={value.kind.above} shown={value} />
        ))}
        {rows.length > 0 && (
          <Box
            component="table"
            className={schema.$options?.metricBorder ?? "border"}
            sx={{ width: "100%", my: 2, borderCollapse: "collapse" }}
          >
            <tbody>
              {rows.map(({ key, ...value }) => (
                <ValueRow key={key} {...value} />
              ))}
            </tbody>
          </Box>
        )}
        {beside.map(({ key, ...value }) => (
          <DrawnValue key={key} draw={value.kind.below} shown={value} />
        ))}
      </div>
    </Fade>
  );
}

/** The computed values join a copy: an editor may save the entry's own values again. */
function withComputed(
  dispatch: Dispatch,
  computed: Record<string, string>,
  read: (text: string) => unknown,
): Dispatch & { values: Record<string, unknown> } {
  const values = { ...dispatch.values };
  for (const [key, text] of Object.entries(computed)) values[key] = read(text);
  return Object.assign(new Dispatch(), dispatch, { values });
}

/** Pages calculate with it: a German's "1.234" would be little more than one. */
function pageValue(text: string): unknown {
  const plain = unmistakable(text);
  return plain === text ? text : Number(plain);
}

/** Rules compare numbers, and to them "32,4" and "10,500" are none. */
function ruleValue(text: string): unknown {
  const amount = storedNumber(unmistakable(text));
  return Number.isNaN(amount) || amount === Number(text) ? text : amount;
}

function isEmpty(value: unknown): boolean {
  if (typeof value === "object" && value !== null) return Object.keys(value).length === 0;
  return isMissing(value);
}
