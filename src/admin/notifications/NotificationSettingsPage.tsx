import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { byName } from "../../core/server/byName";
import { EntityStatus } from "../../core/support/EntityStatus";
import { useLatest } from "../../core/support/useLatest";
import TextLink from "../../ui/components/TextLink";
import WhenLoaded from "../../ui/components/WhenLoaded";
import PageScreen from "../frame/PageScreen";
import { conditionTexts, usualCondition } from "./conditionTexts";
import NotificationConditionDialog from "./NotificationConditionDialog";
import { type NotificationCondition, NotificationConditionService } from "./NotificationConditionService";
import "./notifications.css";

async function loadSettings() {
  const { data } = await NotificationConditionService.Instance.listFetch({}, { fetchPolicy: "no-cache" });
  const { notificationConditions: conditions, swimlanes, trackers } = data;
  if (!conditions || !swimlanes || !trackers) throw new Error("No notification settings in the answer");
  return {
    conditions,
    sections: [
      {
        title: "Swimlanes",
        entity: "lumaro.swimlane",
        entries: swimlanes.filter(({ status }) => status !== EntityStatus.Retired).sort(byName),
      },
      {
        title: "Trackers",
        entity: "lumaro.tracker",
        entries: trackers.filter(({ status }) => status === EntityStatus.Active).sort(byName),
      },
    ],
  };
}

/** When members are notified of new and changed dispatches. */
export default function NotificationSettingsPage() {
  const settings = useLatest(loadSettings, []);
  const [edited, setEdited] = useState<NotificationCondition>();

  const close = (isSaved?: true) => {
    setEdited(undefined);
    if (isSaved) settings.retry();
  };

  return (
    <PageScreen id="admin.notifications.title" text="Notification settings">
      <WhenLoaded of={settings}>
        {({ conditions, sections }) => (
          <>
            <table className="notification-settings">
              <thead>
                <tr>
                  {["From", "Create", "Update", "Reminder", "Time", "Timezone"].map((title) => (
                    <th key={title} scope="col">
                      {title}
                    </th>
                  ))}
                </tr>
              </thead>
              {sections.map(({ title, entity, entries }) => (
                <tbody key={entity}>
                  <tr>
                    <th colSpan={6} scope="rowgroup">
                      {title}
                    </th>
                  </tr>
                  {entries.map(({ id: entityId, name }) => {
                    const stored = conditions.find(
                      (other) => other.entity === entity && other.entityId === entityId,
                    );
                    return (
                      <tr key={entityId}>
                        <td>
                          <TextLink
                            onClick={() => setEdited(stored ?? { ...usualCondition, entity, entityId })}
                          >
                            {name || "---"}
                          </TextLink>
                        </td>
                        {conditionTexts(stored).map((text, column) => (
                          <td key={column}>{text}</td>
                        ))}
                      </tr>
                    );
                  })}
                </tbody>
              ))}
            </table>
            <p className="text-muted">
              <FormattedMessage
                id="admin.notifications.order"
                defaultMessage="Swimlane settings take precedence over tracker if both are applied"
              />
            </p>
          </>
        )}
      </WhenLoaded>
      {edited && <NotificationConditionDialog c={edited} close={close} />}
    </PageScreen>
  );
}
