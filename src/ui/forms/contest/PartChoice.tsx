import { FormControlLabel, Radio, RadioGroup } from "@mui/material";
import { FormattedMessage } from "react-intl";
import type { ContestedPart } from "../../../core/saving/merge";
import type { ShownField, Side } from "../../../core/saving/mergeAsking";
import { FieldValue } from "../FieldValueDisplay";
import { useFieldLabel } from "../useFieldLabel";
import { changedValues } from "./changedValues";
import "./contest.css";

type PartChoiceProps = {
  part: ContestedPart;
  fields: readonly ShownField[];
  /** Says whose version each is. */
  versions: Readonly<Record<Side, string>>;
  side: Side;
  onChoose: (side: Side) => void;
};

/** Both versions of a part, of which one stays. */
export default function PartChoice({ part, fields, versions, side, onChoose }: PartChoiceProps) {
  const labelOf = useFieldLabel();
  const [path, ...entries] = part.path;
  const field = fields.find((each) => each.path === path && !each.config?.within);
  // A document is known by its entries.
  const names = [field ? labelOf(field) : entries.length === 0 && path, ...entries];
  return (
    <fieldset className="contest">
      <legend dir="auto">{names.filter(Boolean).join(" › ")}</legend>
      <RadioGroup value={side} onChange={(_event, chosen) => onChoose(chosen as Side)}>
        {Object.entries(versions).map(([whose, text]) => (
          <FormControlLabel
            key={whose}
            className="contest-choice"
            value={whose}
            control={<Radio size="small" />}
            label={
              <>
                <small>{text}</small>
                <PartVersion
                  part={part}
                  side={whose as Side}
                  field={entries.length === 0 ? field : undefined}
                />
              </>
            }
          />
        ))}
      </RadioGroup>
    </fieldset>
  );
}

type PartVersionProps = { part: ContestedPart; side: Side; field?: ShownField };

/** What one of the two made of the part. */
function PartVersion({ part, side, field }: PartVersionProps) {
  const { from, [side]: value } = part;
  if (value === undefined && typeof from === "object") {
    return <FormattedMessage id="console.removed" defaultMessage="Removed" />;
  }
  const { kind, opts, config, show } = field ?? {};
  if (show || typeof value !== "object" || value === null) {
    return (
      <span dir="auto">
        {show ? show(value) : <FieldValue display={kind} choices={opts} config={config} value={value} />}
      </span>
    );
  }
  return (
    <dl dir="auto">
      {changedValues(value, from).map(([name, text]) => (
        <div key={name}>
          <dt>{name}</dt>
          <dd>{text}</dd>
        </div>
      ))}
    </dl>
  );
}
