import { SwimlaneService } from "../../core/entities/SwimlaneService";
import { AppContext } from "../../core/server/AppContext";
import { byName } from "../../core/server/byName";
import { EntityStatus } from "../../core/support/records/EntityStatus";

/** Those that a schedule can write into, for admins. */
export async function readSwimlanes() {
  if (AppContext.notAdmin) return [];
  const { data } = await SwimlaneService.Instance.listFetch();
  return (data.swimlanes ?? []).filter(({ status }) => status === EntityStatus.Active).sort(byName);
}
