import type { ResultFor } from "../../core/server/serviceVariables";
import type { InboxService } from "./InboxService";

export type InboxEntry = NonNullable<ResultFor<InboxService["listQuery"]>["readInbox"]>[number];
