import { instanceOf } from "../../core/server/instanceOf";
import { deletionSender } from "./deletionSender";

/** Deletes dispatches of anybody in the org. */
export class DispatchAdminDeleteModel {
  static get Instance(): DispatchAdminDeleteModel {
    return instanceOf(DispatchAdminDeleteModel);
  }

  delete({ id }: { id: string }): void {
    deletionSender.add({ id, asAdmin: true }, { lane: id });
  }
}
