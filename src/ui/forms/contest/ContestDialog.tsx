import {
  Button,
  Dialog,
  DialogActions,
  DialogContent,
  DialogTitle,
  FormControlLabel,
  Radio,
  RadioGroup,
} from "@mui/material";
import { Suspense, useState } from "react";
import { FormattedMessage, useIntl } from "react-intl";
import type { ContestedPart } from "../../../core/saving/merge";
import type { Contest, ShownField, Side } from "../../../core/saving/mergeAsking";
import { dialogName } from "../../components/dialogName";
import ListSkeleton from "../../components/ListSkeleton";
import { FieldValue } from "../FieldValueDisplay";
import { useFieldLabel } from "../useFieldLabel";
import { changedValues } from "./changedValues";
import "./contest.css";

const bySomebody = {
  title: { id: "console.contested", defaultMessage: "Somebody else has changed this, too" },
  theirs: { id: "console.theirs", defaultMessage: "Saved by somebody else" },
};
const elsewhere = {
  title: { id: "contest.elsewhere", defaultMessage: "This has been changed elsewhere, too" },
  theirs: { id: "contest.saved-elsewhere", defaultMessage: "Saved elsewhere" },
};

export type ContestDialogProps = { contest: Contest };

/** Somebody else changed the same: whose version stays is said for each part. */
export default function ContestDialog({
  contest: { parts, fields, isPersonal, decide },
}: ContestDialogProps) {
  const [sides, setSides] = useState<readonly Side[]>(() => parts.map(() => "mine"));
  const { formatMessage } = useIntl();
  const labelOf = useFieldLabel();
  const texts = isPersonal ? elsewhere : bySomebody;
  const title = formatMessage(texts.title);
  const versions = {
    mine: formatMessage({ id: "console.mine", defaultMessage: "Yours" }),
    theirs: formatMessage(texts.theirs),
  };
  return (
    <Dialog open maxWidth="sm" fullWidth onClose={() => decide()} slotProps={{ paper: dialogName(title) }}>
      <DialogTitle component="h2">{title}</DialogTitle>
      <Suspense
        fallback={
          <DialogContent>
            <ListSkeleton shape="line" rows={4} />
          </DialogContent>
        }
      >
        <DialogContent>
          {parts.map((part, index) => {
            const [path, ...entries] = part.path;
            const field = fields.find((each) => each.path === path);
            // A document is known by its entries.
            const names = [field ? labelOf(field) : entries.length === 0 && path, ...entries];
            return (
              <fieldset key={part.path.join()} className="contest">
                <legend dir="auto">{names.filter(Boolean).join(" › ")}</legend>
                <RadioGroup
                  value={sides[index]}
                  onChange={(_event, side) => setSides(sides.with(index, side as Side))}
                >
                  {Object.entries(versions).map(([side, text]) => (
                    <FormControlLabel
                      key={side}
                      className="contest-choice"
                      value={side}
                      control={<Radio size="small" />}
                      label={
                        <>
                          <small>{text}</small>
                          <PartVersion
                            part={part}
                            side={side as Side}
                            field={entries.length === 0 ? field : undefined}
                          />
                        </>
                      }
                    />
                  ))}
                </RadioGroup>
              </fieldset>
            );
          })}
        </DialogContent>
        <DialogActions>
          <Button color="inherit" onClick={() => decide()}>
            <FormattedMessage id="dispatch.keep-editing" defaultMessage="Keep editing" />
          </Button>
          <Button variant="contained" onClick={() => decide(sides)}>
            <FormattedMessage id="button.save" defaultMessage="Save" />
          </Button>
        </DialogActions>
      </Suspense>
    </Dialog>
  );
}

type PartVersionProps = { part: ContestedPart; side: Side; field?: ShownField };

/** What one of the two made of the part. */
function PartVersion({ part, side, field }: PartVersionProps) {
  const { from, [side]: value } = part;
  if (value === undefined && typeof from === "object") {
    return <FormattedMessage id="console.removed" defaultMessage="Removed" />;
  }
  if (typeof value !== "object" || value === null) {
    const { kind, opts, config, show } = field ?? {};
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
