import { Button } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import type { AdminTabProps } from "../../../admin/frame/AdminTabProps";
import { useLatest } from "../../../core/support/state/useLatest";
import { useLookAgain } from "../../../core/support/state/useLookAgain";
import WhenLoaded from "../../../ui/loading/WhenLoaded";
import TriggerDialog from "./TriggerDialog";
import { TriggerService } from "./TriggerService";
import TriggerTable from "./TriggerTable";
import "./triggers.css";

/** What else starts when something happens to the record. */
export default function TriggersTab({ view: { id }, opts }: AdminTabProps) {
  const triggers = useLatest(() => TriggerService.Instance.triggersOf(id), [id]);
  const lookAgain = useLookAgain(triggers);
  const [isOpen, setOpen] = useState(false);
  return (
    <div className="triggers">
      <Button size="small" variant="outlined" onClick={() => setOpen(true)}>
        <FormattedMessage id="button.add" defaultMessage="Add" />
      </Button>
      <WhenLoaded of={triggers}>{(ls) => <TriggerTable ls={ls} />}</WhenLoaded>
      <TriggerDialog
        show={isOpen}
        onClose={() => setOpen(false)}
        onSave={async (values) => {
          const triggerKind = opts.triggers?.behaviorKind;
          await TriggerService.Instance.addTrigger(id, { ...values, triggerKind });
          lookAgain();
        }}
      />
    </div>
  );
}
