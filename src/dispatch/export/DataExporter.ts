import { saveTextFile } from "../../core/files/saveTextFile";
import { programQuery } from "../../core/programs/programQuery";
import { allEntries } from "../../core/server/allEntries";
import { Visit } from "../../core/server/Visit";
import { machineFormat } from "../../core/support/dates/dates";
import { Log } from "../../core/support/Log";
import { newUuid } from "../../core/support/records/ids";
import { say } from "../../locales/say";
import { AdminUserService } from "../../people/users/AdminUserService";
import { Dispatch } from "../record/Dispatch";
import { DispatchService } from "../service/DispatchService";
import { QueryStatisticsModel } from "../statistics/QueryStatisticsModel";
import { csvText } from "./csvText";
import { dataOnly } from "./dataOnly";

export type ExportFormat = "json" | "csv";
type ExportPath = "dispatches" | "users" | "queryStatistics" | "programQuery";
type Answer = { entries?: readonly object[] | null; results?: readonly object[] | null };

const dispatchColumns = [
  "id",
  "displayName",
  "authorName",
  "userId",
  "authorId",
  "swimlaneId",
  "when",
  "createdAt",
  "updatedAt",
  "startTime",
  "endTime",
  "body",
  "trackerName",
  "trackerHandle",
  "trackerId",
  "userLocationCity",
  "userLocationCountry",
  "userLocationRegion",
] as const satisfies readonly (keyof Dispatch)[];

/** Without it at the start, spreadsheets take "Müller" for "MÃ¼ller". */
const unicodeMark = "\uFEFF";

/** Read page by page, since one long answer could run out of time. */
const pageSize = 1000;

/** Turns the answers to queries into files that the user saves: all that a query selects, however much it is. */
export const DataExporter = {
  dispatchExport(query: string, format: ExportFormat): Promise<void> {
    const dispatches = Visit.now().of(DispatchService.Instance);
    return save("dispatches", format, async () => ({
      entries: await allEntries(pageSize, async (after) => {
        const { data } = await dispatches.run(query, { first: pageSize, after });
        return data.dispatches;
      }),
    }));
  },

  userExport(query: string, format: ExportFormat): Promise<void> {
    const people = Visit.now().of(AdminUserService.Instance);
    return save("users", format, async () => ({
      entries: await allEntries(pageSize, async (after) => {
        const { data } = await people.userQuery(query, pageSize, after);
        return data.users;
      }),
    }));
  },

  statsExport: (query: string, format: ExportFormat): Promise<void> =>
    save("queryStatistics", format, async () => {
      const { data } = await QueryStatisticsModel.Instance.runQuery(query);
      return data.queryStatistics;
    }),

  programExport: (query: string, format: ExportFormat): Promise<void> =>
    save("programQuery", format, async () => (await programQuery(query)).data.programQuery),
};

async function save(
  path: ExportPath,
  format: ExportFormat,
  ask: () => Promise<Answer | null | undefined>,
): Promise<void> {
  try {
    const answer = await ask();
    if (!answer) return;
    const text = format === "json" ? jsonText(path, answer) : unicodeMark + csvText(rowsOf(path, answer));
    // The phone takes a file of the same name for another copy of the first, and keeps one.
    await saveTextFile(`${path}${machineFormat(new Date())}${newUuid().slice(0, 6)}.${format}`, text);
  } catch (failure) {
    Log.error(failure);
    window.alert(say("export.failed", "There was an error retrieving the data"));
  }
}

function jsonText(path: ExportPath, answer: Answer): string {
  if (path === "queryStatistics") return JSON.stringify(answer, dataOnly);
  // The values and blocks are in the record already, read from these texts.
  const entries =
    path === "dispatches"
      ? dispatchesOf(answer).map((dispatch) => ({ ...dispatch, data: undefined, blocks: undefined }))
      : answer.entries;
  return JSON.stringify(entries ?? [], dataOnly);
}

function rowsOf(path: ExportPath, answer: Answer): readonly object[] {
  if (path === "dispatches") return dispatchesOf(answer).map(dispatchRow);
  return (path === "queryStatistics" ? answer.results : answer.entries) ?? [];
}

function dispatchesOf({ entries }: Answer): Dispatch[] {
  return Dispatch.Apply(entries ?? []);
}

function dispatchRow(dispatch: Dispatch): object {
  const values = Object.entries(dispatch.values ?? {});
  return Object.fromEntries([
    ...dispatchColumns.map((column) => [column, dispatch[column]]),
    ...values.map(([key, value]) => [`data-${key}`, value]),
  ]);
}
