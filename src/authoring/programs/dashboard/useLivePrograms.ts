import { type ListedProgram, ProgramAdminService } from "../../../core/entities/ProgramAdminService";
import { type KindWithDocument, ProgramKindService } from "../../../core/entities/ProgramKindService";
import { useClientOrg } from "../../../core/server/useClientOrg";
import { useLatest } from "../../../core/support/state/useLatest";
import { liveKinds } from "./livePrograms";

const fresh = { fetchPolicy: "network-only" } as const;

/** The programs that trainers look after now, by their kinds. */
export function useLivePrograms() {
  const org = useClientOrg();
  return useLatest(async () => {
    const programs = ProgramAdminService.Instance;
    const kinds = ProgramKindService.Instance;
    const [runs, plans] = await Promise.all([programs.listFetch(undefined, fresh), kinds.fetchAll(fresh)]);
    return liveKinds(programs.recordsIn<ListedProgram>(runs), kinds.recordsIn<KindWithDocument>(plans));
  }, [org]);
}
