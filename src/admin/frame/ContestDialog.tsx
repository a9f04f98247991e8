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
import { useState } from "react";
import { FormattedMessage, useIntl } from "react-intl";
import { type JsonDifference, jsonDifferences } from "../../core/support/jsonDifferences";
import { dialogName } from "../../ui/components/dialogName";
import FieldValueDisplay from "../../ui/forms/FieldValueDisplay";
import { useFieldLabel } from "../../ui/forms/useFieldLabel";
import type { Contest } from "./EditedRecord";
import type { AdminFieldRow } from "./EntityPage";

type Props = { contest: Contest; fields: readonly AdminFieldRow[] };

/** Somebody else changed the same fields: this admin says, for each, whose value stays. */
export default function ContestDialog({ contest, fields }: Props) {
  const { theirs, mine, decide } = contest;
  const [theirFields, setTheirFields] = useState<readonly string[]>([]);
  const { formatMessage } = useIntl();
  const labelOf = useFieldLabel();
  const title = formatMessage({
    id: "console.contested",
    defaultMessage: "Somebody else has changed this, too",
  });
  return (
    <Dialog open maxWidth="sm" fullWidth onClose={() => decide()} slotProps={{ paper: dialogName(title) }}>
      <DialogTitle component="h2">{title}</DialogTitle>
      <DialogContent>
        {contest.fields.map((field) => {
          const row = fields.find(({ path }) => path === field) ?? { path: field, title: field };
          const parts = jsonDifferences(mine[field], theirs[field]);
          const choice = (whose: "mine" | "theirs", value: unknown, text: string) => (
            <FormControlLabel
              className="contest-choice"
              value={whose}
              control={<Radio size="small" />}
              label={
                <>
                  <small>{text}</small>
                  {parts ? (
                    <DocumentParts parts={parts} whose={whose} />
                  ) : (
                    <FieldValueDisplay display={row.kind} value={value} />
                  )}
                </>
              }
            />
          );
          return (
            <fieldset key={field} className="contest">
              <legend>
                {parts ? (
                  <FormattedMessage
                    id="console.contested-document"
                    defaultMessage="Same part of the document"
                  />
                ) : (
                  labelOf(row)
                )}
              </legend>
              <RadioGroup
                value={theirFields.includes(field) ? "theirs" : "mine"}
                onChange={(_event, whose) =>
                  setTheirFields([
                    ...theirFields.filter((other) => other !== field),
                    ...(whose === "theirs" ? [field] : []),
                  ])
                }
              >
                {choice("mine", mine[field], formatMessage({ id: "console.mine", defaultMessage: "Yours" }))}
                {choice(
                  "theirs",
                  theirs[field],
                  formatMessage({ id: "console.theirs", defaultMessage: "Saved by somebody else" }),
                )}
              </RadioGroup>
            </fieldset>
          );
        })}
      </DialogContent>
      <DialogActions>
        <Button color="inherit" onClick={() => decide()}>
          <FormattedMessage id="dispatch.keep-editing" defaultMessage="Keep editing" />
        </Button>
        <Button variant="contained" onClick={() => decide(theirFields)}>
          <FormattedMessage id="button.save" defaultMessage="Save" />
        </Button>
      </DialogActions>
    </Dialog>
  );
}

/** What one of the two made of the parts that both changed. The rest of the document has the changes of both. */
function DocumentParts({ parts, whose }: { parts: readonly JsonDifference[]; whose: "mine" | "theirs" }) {
  return (
    <dl>
      {parts.map(({ path, [whose]: value }) => (
        <div key={path}>
          <dt>{path}</dt>
          <dd dir="auto">{typeof value === "object" ? JSON.stringify(value) : String(value ?? "---")}</dd>
        </div>
      ))}
    </dl>
  );
}
