import { useMemo, useState, useSyncExternalStore } from "react";
import { useIntl } from "react-intl";
import type { ProfileRecord } from "../../core/server/ProfileService";
import { UnfinishedWork } from "../../core/unfinished/UnfinishedWork";

export const profileWork = () => new UnfinishedWork<Partial<ProfileRecord>>("record", "profile");

/** One's own profile while it is edited. What was changed stays until it is saved or given up. */
export function useProfileDraft(stored: ProfileRecord) {
  const { formatMessage } = useIntl();
  const work = useMemo(profileWork, []);
  const [continues, setContinues] = useState(() => work.read()?.writtenAt);
  const changes = useSyncExternalStore(work.listen, work.read)?.content;
  return {
    profile: { ...stored, ...changes },
    isChanged: changes !== undefined,
    change: (field: string, value: unknown): void => {
      const name = formatMessage({ id: "header.your-profile", defaultMessage: "Your profile" });
      work.keep({ ...work.read()?.content, [field]: value }, name);
    },
    /** When the changes were written with which somebody goes on. */
    continues,
    drop: () => {
      setContinues(undefined);
      work.drop();
    },
  };
}
