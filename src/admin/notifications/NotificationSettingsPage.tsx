import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { TableVirtuoso } from "react-virtuoso";
import { useRenewal } from "../../core/entities/useRenewal";
import { byName } from "../../core/server/byName";
import { EntityStatus } from "../../core/support/records/EntityStatus";
import { useLatest } from "../../core/support/state/useLatest";
import { useLookAgain } from "../../core/support/state/useLookAgain";
import TextLink from "../../ui/buttons/TextLink";
import { scrolledByKeys } from "../../ui/keyboard/scrolledByKeys";
import WhenLoaded from "../../ui/loading/WhenLoaded";
import PageScreen from "../frame/PageScreen";
import { conditionTexts, usualCondition } from "./conditionTexts";
import NotificationConditionDialog from "./NotificationConditionDialog";
import { type NotificationCondition, NotificationConditionService } from "./NotificationConditionService";
import "./notifications.css";

type Row = { title: string } | { name: string; condition: NotificationCondition };

/** A heading for each kind of entity, and below it what holds for each of them. */
async function loadRows(): Promise<Row[]> {
  const { notificationConditions, swimlanes, trackers } =
    await NotificationConditionService.Instance.readAll();
  const stored = new Map(notificationConditions.map((each) => [`${each.entity} ${each.entityId}`, each]));
  const rowsOf = (
    entity: string,
    entries: readonly Pick<NotificationCondition, "id">[] & readonly { name: string | null }[],
  ): Row[] =>
    [...entries].sort(byName).map(({ id, name }) => ({
      name: name || "---",
      condition: stored.get(`${entity} ${id}`) ?? { ...usualCondition, entity, entityId: id },
    }));
  return [
    { title: "Swimlanes" },
    ...rowsOf(
      "lumaro.swimlane",
      swimlanes.filter(({ status }) => status !== EntityStatus.Retired),
    ),
    { title: "Trackers" },
    ...rowsOf(
      "lumaro.tracker",
      trackers.filter(({ status }) => status === EntityStatus.Active),
    ),
  ];
}

/** When members are notified of new and changed dispatches. */
export default function NotificationSettingsPage() {
  const settings = useLatest(loadRows, []);
  useRenewal(NotificationConditionService.Instance, settings);
  const lookAgain = useLookAgain(settings);
  const [edited, setEdited] = useState<NotificationCondition>();

  const close = (isSaved?: true) => {
    // The answer can come when the next one is open.
    setEdited((now) => (now === edited ? undefined : now));
    if (isSaved) lookAgain();
  };

  return (
    <PageScreen>
      <WhenLoaded of={settings}>
        {(rows) => (
          <>
            <TableVirtuoso
              className="notification-settings"
              {...scrolledByKeys}
              data={rows}
              fixedHeaderContent={() => (
                <tr>
                  {["From", "Create", "Update", "Reminder", "Time", "Timezone"].map((title) => (
                    <th key={title} scope="col">
                      {title}
                    </th>
                  ))}
                </tr>
              )}
              itemContent={(_, row) =>
                "title" in row ? (
                  <th colSpan={6} scope="rowgroup">
                    {row.title}
                  </th>
                ) : (
                  <>
                    <td>
                      <TextLink onClick={() => setEdited({ ...row.condition })}>{row.name}</TextLink>
                    </td>
                    {conditionTexts(row.condition).map((text, column) => (
                      <td key={column}>
                        <bdi>{text}</bdi>
                      </td>
                    ))}
                  </>
                )
              }
            />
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
