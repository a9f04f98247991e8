import { useState } from "react";
import type { ProfileConfig } from "../../core/org/OrgConfig";
import { OrgConfig } from "../../core/org/OrgConfig";
import { EntityStatus } from "../../core/support/EntityStatus";
import { LayoutMetrics } from "../../core/support/LayoutMetrics";
import { Platform } from "../../core/support/Platform";
import type { InboxEntry } from "../../dispatch/inbox/InboxEntry";
import UserActionBar from "../../people/profile/UserActionBar";
import UserNameText from "../../people/users/UserNameText";
import UserProfileLoader from "../../people/users/UserProfileLoader";
import ResponsiveDialog from "../../ui/components/ResponsiveDialog";
import ScrollArea from "../../ui/components/ScrollArea";
import ConfirmDeleteButton from "../../ui/forms/ConfirmDeleteButton";
import { InboxActions } from "./InboxActions";
import InboxEntryDispatches from "./InboxEntryDispatches";
import type { InboxOptions } from "./InboxOptions";
import InboxPaneTitle from "./InboxPaneTitle";
import type { InboxBehaviorInfo } from "./InboxStep";
import InboxStepActions from "./InboxStepActions";
import { useInboxEntry } from "./useInbox";

export type InboxEntryViewProps = {
  /** The entry as the list had it. */
  listed: InboxEntry;
  opts: InboxOptions;
  onClose: () => void;
  /** Answers whether the entry moves on at once. */
  onBehavior: (info: InboxBehaviorInfo) => Promise<boolean>;
};

/** An entry with what it is about and the choices of its step: side by side where there is room. */
export default function InboxEntryView({ listed, opts, onClose, onBehavior }: InboxEntryViewProps) {
  const entry = useInboxEntry(listed);
  const [template, setTemplate] = useState<ProfileConfig>();
  const { sourceId } = entry;
  const remove = async () => {
    if (await InboxActions.updateStatus(entry.id!, EntityStatus.Deleted)) onClose();
  };
  const header = (
    <UserActionBar id={sourceId} template={template} title={<UserNameText id={sourceId} />} close={onClose} />
  );
  const actions = (
    <>
      <InboxPaneTitle title={opts.rightTitle} />
      <InboxStepActions
        entry={entry}
        onBehavior={onBehavior}
        onDelete={Platform.isLargeFormat && opts.selfDelete !== false ? remove : undefined}
      />
    </>
  );
  return (
    <>
      <UserProfileLoader
        id={sourceId}
        onLoad={({ groups }) => setTemplate(OrgConfig.profileConfig(groups) as ProfileConfig)}
      />
      {Platform.isLargeFormat ? (
        <ResponsiveDialog
          open
          variant="fluid"
          header={header}
          label={entry.title ?? undefined}
          close={onClose}
        >
          <div className="inbox-popup">
            <InboxEntryDispatches scroll entry={entry} opts={opts} height="calc(85vh - 100px)" />
            <div>{actions}</div>
          </div>
        </ResponsiveDialog>
      ) : (
        <ResponsiveDialog open header={header} label={entry.title ?? undefined} close={onClose}>
          <ScrollArea margin={LayoutMetrics.calcHeight(LayoutMetrics.simpleHeader)}>
            <div className="inbox-sheet-actions">{actions}</div>
            <InboxEntryDispatches entry={entry} opts={opts} />
            <ConfirmDeleteButton border={false} deleteId="inbox.remove" onDelete={remove} />
          </ScrollArea>
        </ResponsiveDialog>
      )}
    </>
  );
}
