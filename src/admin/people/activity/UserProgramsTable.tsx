import { ParticipantService, type ProgramParticipant } from "../../../core/entities/ParticipantService";
import { useLatest } from "../../../core/support/state/useLatest";
import WhenLoaded from "../../../ui/loading/WhenLoaded";
import { withChanges } from "../../participants/participantChanges";
import ColumnTable, { type Column } from "../ColumnTable";
import { shortDay } from "./shortDay";

const columns: readonly Column<ProgramParticipant>[] = [
  { id: "admin.user.program", text: "Program", of: ({ baseName }) => baseName },
  { id: "admin.user.instance", text: "Instance", of: ({ name }) => name },
  { id: "admin.user.cohort", text: "Cohort", of: ({ cohortName }) => cohortName },
  { id: "admin.user.role", text: "Role", of: ({ role }) => role },
  { id: "admin.user.state", text: "State", of: ({ state }) => state },
  { id: "admin.module.startDate", text: "Start date", of: ({ startDate }) => shortDay(startDate) },
  { id: "admin.user.added", text: "Added", of: ({ createdAt }) => shortDay(createdAt) },
];

/** The programs in which a person takes part, by their start. */
export default function UserProgramsTable({ userId }: { userId: string }) {
  const programs = useLatest(async () => {
    const askedAt = performance.now();
    const entries = await ParticipantService.Instance.listByUser(userId);
    return withChanges(entries, askedAt).toSorted((one, other) =>
      (one.startDate ?? "").localeCompare(other.startDate ?? ""),
    );
  }, [userId]);
  return <WhenLoaded of={programs}>{(rows) => <ColumnTable rows={rows} columns={columns} />}</WhenLoaded>;
}
