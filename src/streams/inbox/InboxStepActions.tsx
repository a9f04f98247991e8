import { useEffect, useState } from "react";
import { Platform } from "../../core/support/Platform";
import type { InboxEntry } from "../../dispatch/inbox/InboxEntry";
import ActionMenuList from "../../ui/components/ActionMenuList";
import { InboxActions } from "./InboxActions";
import { type InboxBehaviorInfo, type InboxPath, readStep } from "./InboxStep";

export type InboxStepActionsProps = {
  entry: InboxEntry;
  onBehavior: (info: InboxBehaviorInfo) => Promise<boolean>;
  /** Offers to remove the entry. */
  onDelete?: () => void;
};

/** The choices that an entry's step offers. */
export default function InboxStepActions({ entry, onBehavior, onDelete }: InboxStepActionsProps) {
  const step = readStep(entry.stepBody);
  const from = entry.ruleStep ?? "";
  /** The version of the entry at which something was chosen: the next one brings new choices. */
  const [chosenAt, setChosenAt] = useState<string>();
  const version = `${from} ${entry.updatedAt} ${entry.stepBody}`;

  const choose = async ({ behavior: handle, step: to }: InboxPath) => {
    setChosenAt(version);
    const behavior = step.behaviors?.find((each) => each.handle === handle);
    const isMoving = handle
      ? await onBehavior({ step, behavior, entry, from, to })
      : await InboxActions.advanceStep(entry.id!, from, to);
    // Whoever comes back from a dialog, or was refused, can choose again.
    if (!isMoving) setChosenAt(undefined);
  };

  // biome-ignore lint/correctness/useExhaustiveDependencies: what happens by itself happens when the entry is opened
  useEffect(() => {
    const automatic = step.behaviors?.find(({ behavior }) => behavior === "automatic");
    if (automatic) onBehavior({ step, behavior: automatic, entry, from, to: automatic.target });
  }, []);

  return (
    <ActionMenuList
      variant={Platform.isPhone ? "button" : "list"}
      network={chosenAt === version}
      buttons={(step.paths ?? []).map((path, index) => ({
        id: index,
        label: path.label,
        icon: path.icon,
        readonly: !path.step,
        fn: () => choose(path),
      }))}
      onDelete={onDelete}
      deleteId="inbox.remove"
    />
  );
}
