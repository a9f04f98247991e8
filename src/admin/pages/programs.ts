import { CohortService } from "../../core/entities/CohortService";
import { ProgramAdminService } from "../../core/entities/ProgramAdminService";
import { FieldKind } from "../../ui/forms/FieldKind";
import type { EntityPage } from "../frame/EntityPage";
import { handleOf } from "../frame/handles";
import { presentCohorts } from "../participants/presentCohorts";
import { programRoles } from "../participants/programRoles";
import { usesOfRun } from "../participants/usesOfProgram";
import { commonFields } from "./commonFields";

export default {
  service: ProgramAdminService,
  template: { status: "active" },
  fields: [
    commonFields.name,
    { path: "programKind", resource: "admin.module.programKind", kind: FieldKind.PROGRAM_KINDS },
    { path: "status", resource: "admin.module.status", kind: FieldKind.ESTATUS },
    commonFields.handle,
    { path: "startDate", resource: "admin.module.startDate", kind: FieldKind.DATE },
    { path: "mode", resource: "admin.module.mode", kind: FieldKind.DROPDOWN, opts: ["fixed", "open"] },
    commonFields.id,
    commonFields.created,
    commonFields.updated,
  ],
  tabs: {
    uses: usesOfRun,
    tabbedUserList: {
      tabs: [
        { tab: "member", title: "Members", query: "given programs[$id] participant=member" },
        { tab: "trainer", title: "Trainers", query: "given programs[$id] participant=trainer" },
        { tab: "observer", title: "Observers", query: "given programs[$id] participant=observer" },
      ],
      roles: [
        { value: "member", title: "Member" },
        { value: "trainer", title: "Trainer" },
        { value: "observer", title: "Observer" },
      ],
      members: programRoles,
    },
    cohort: true,
    cohortState: true,
    dashboard: true,
    subquery: {
      kind: "flat",
      title: "Cohorts",
      query: (programId) => CohortService.Instance.listFetch({ programId }, { fetchPolicy: "no-cache" }),
      path: "programCohorts",
      fields: ["name", "createdAt", "handle", "id"],
      formats: [{}, { kind: "datetime" }, {}, { flex: "2" }],
      form: [{ path: "name", title: "Name", kind: FieldKind.AUTO_NAME }],
      ready: ({ name }) => Boolean(name),
      add: (document, programId) => {
        const name = String(document.name);
        return CohortService.Instance.addCohort(programId, { name, handle: handleOf(name) });
      },
      present: presentCohorts,
    },
  },
} satisfies EntityPage;
