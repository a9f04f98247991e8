import { Checkbox } from "@mui/material";
import { useEffect, useState } from "react";
import { LabelService } from "../../core/entities/LabelService";
import type { ResultOf } from "../../core/server/graphql";
import { useStableCallback } from "../../core/support/useStableCallback";
import LoadFailed from "../../ui/components/LoadFailed";
import SaveFailed from "../../ui/components/SaveFailed";
import { UserLabelService } from "../users/UserLabelService";
import { useAttempts } from "./useAttempts";
import "./tabs.css";

type Label = NonNullable<ResultOf<LabelService["listQuery"]>["labels"]>[number];

/** The org's labels for people, ticked where a user carries them. */
export default function UserLabelMembership({ id }: { id: string }) {
  const { attempt, hasFailed: isUnread, fail, retry } = useAttempts();
  const { labels, carried } = useUserLabels(id, attempt, fail);
  /** The boxes show what the server has; one that waits for its answer can't be pressed again. */
  const [changing, setChanging] = useState<string>();
  const [hasFailed, setFailed] = useState(false);

  const toggle = async (labelId: string, isCarried: boolean) => {
    const service = UserLabelService.Instance;
    setChanging(labelId);
    setFailed(false);
    try {
      await (isCarried ? service.removeLabelUser(id, labelId) : service.addLabelUser(id, labelId));
    } catch {
      setFailed(true);
    }
    setChanging(undefined);
  };
  if (isUnread) return <LoadFailed onRetry={retry} />;
  return (
    <>
      {hasFailed && <SaveFailed />}
      <table className="table table-sm profile-table">
        <tbody>
          {labels.map((label) => {
            const labelId = label.id ?? "";
            const isCarried = carried.has(labelId);
            return (
              <tr key={labelId}>
                <td style={{ width: 30, padding: 0 }}>
                  <Checkbox
                    color="primary"
                    checked={isCarried}
                    disabled={changing !== undefined}
                    onChange={() => toggle(labelId, isCarried)}
                    slotProps={{ input: { "aria-label": label.name ?? "" } }}
                  />
                </td>
                <td>{label.name}</td>
              </tr>
            );
          })}
        </tbody>
      </table>
    </>
  );
}

function useUserLabels(userId: string, attempt: number, onFailure: () => void) {
  const fail = useStableCallback(onFailure);
  const [labels, setLabels] = useState<Label[]>([]);
  const [carried, setCarried] = useState<ReadonlySet<string>>(new Set());

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new attempt asks the same again
  useEffect(() => {
    const subscriptions = [
      UserLabelService.Instance.labelsByUser(userId).subscribe(
        ({ data }) => setCarried(new Set((data?.labelUsers ?? []).flatMap(({ labelId }) => labelId ?? []))),
        fail,
      ),
      LabelService.Instance.list().subscribe(
        ({ data }) => setLabels((data?.labels ?? []).filter(({ kind }) => !kind || kind === "user")),
        fail,
      ),
    ];
    return () => {
      for (const subscription of subscriptions) subscription.unsubscribe();
    };
  }, [userId, attempt, fail]);

  return { labels, carried };
}
