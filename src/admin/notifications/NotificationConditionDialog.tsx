import { Button } from "@mui/material";
import { useState } from "react";
import { FormattedMessage, useIntl } from "react-intl";
import { type Place, saveChanges } from "../../core/saving/saveChanges";
import { Visit } from "../../core/server/Visit";
import ResponsiveDialog from "../../ui/dialogs/ResponsiveDialog";
import { FieldKind } from "../../ui/forms/FieldKind";
import type { FieldSpec } from "../../ui/forms/FieldSpec";
import FormFieldList from "../../ui/forms/FormFieldList";
import { useSending } from "../../ui/forms/useSending";
import { whenSettled } from "../../ui/forms/whenSettled";
import SaveFailed from "../../ui/notices/SaveFailed";
import { usualCondition } from "./conditionTexts";
import { type NotificationCondition, NotificationConditionService } from "./NotificationConditionService";

const whileTimed = { left: "condition", right: "specified_time" };

const form: readonly FieldSpec[] = [
  {
    path: "condition",
    title: "When created",
    kind: FieldKind.MAP,
    opts: {
      now: "Right away",
      never: "No notification",
      reminder: "Start time or right away",
      specified_time: "Remind on the day at the specified time",
    },
    config: { sort: false },
  },
  {
    path: "updateCondition",
    title: "When updated",
    kind: FieldKind.MAP,
    opts: { none: "Never send", notify: "Send if within 1 day", always: "Always send" },
    config: { sort: false },
  },
  {
    path: "reminderDelay",
    title: "Reminder delay (min)",
    kind: FieldKind.NUMERIC,
    config: { isCount: true },
    conditional: { left: "condition", right: "reminder" },
  },
  { path: "reminderDt", title: "What time", kind: FieldKind.TIME_OFFSET, conditional: whileTimed },
  { path: "reminderTz", title: "Timezone", kind: FieldKind.TIMEZONE, conditional: whileTimed },
  { path: "entity", title: "Entity", kind: FieldKind.READONLY },
];

/** An entity whose condition nobody has set has the usual one. */
function placeOf({ entity, entityId }: NotificationCondition): Place<NotificationCondition> {
  const visit = Visit.now();
  const service = visit.of(NotificationConditionService.Instance);
  return {
    visit,
    async read() {
      const { notificationConditions } = await service.readAll();
      const stored = notificationConditions.find(
        (other) => other.entity === entity && other.entityId === entityId,
      );
      return stored ?? { ...usualCondition, entity, entityId };
    },
    write: (_changes, condition) => service.applyCondition(condition),
    fields: form,
  };
}

type Props = { c: NotificationCondition; close: (isSaved?: true) => void };

/** When people are notified of what is posted to one swimlane, or with one tracker. */
export default function NotificationConditionDialog({ c, close }: Props) {
  const { formatMessage } = useIntl();
  const [condition, setCondition] = useState(c);
  // A time is told only when its field is left, as by the press on "Save".
  const [isTyped, setTyped] = useState(false);
  const { isSending, failure, send } = useSending();

  const save = async () => {
    const isTimed = condition.condition === "specified_time";
    // Its field shows midnight until somebody chooses another time.
    const time = isTimed && { reminderDt: condition.reminderDt ?? 0 };
    const stored = await saveChanges({ changes: { ...condition, ...time }, from: c }, placeOf(c));
    if (stored) close(true);
  };

  return (
    <ResponsiveDialog
      open
      variant="prompt"
      close={close}
      title={formatMessage({ id: "admin.notifications.one", defaultMessage: "Notification" })}
    >
      <form
        className="prompt-form"
        onInput={() => setTyped(true)}
        onSubmit={(event) => {
          event.preventDefault();
          whenSettled(() => send(save))();
        }}
      >
        <FormFieldList
          form={form}
          data={condition}
          onChange={(path, value) => setCondition((now) => ({ ...now, [path]: value }))}
        />
        {failure && <SaveFailed failure={failure} />}
        <div className="prompt-buttons" style={{ justifyContent: "flex-end" }}>
          <Button
            type="submit"
            variant="contained"
            disabled={condition === c && !isTyped}
            loading={isSending}
          >
            <FormattedMessage id="button.save" defaultMessage="Save" />
          </Button>
          <Button color="inherit" onClick={() => close()}>
            <FormattedMessage id="button.cancel" defaultMessage="Cancel" />
          </Button>
        </div>
      </form>
    </ResponsiveDialog>
  );
}
