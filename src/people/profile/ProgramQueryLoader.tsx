import { type ProgramQueryPage, programQuery } from "../../core/programs/programQuery";
import { useHandOver } from "../../core/support/useHandOver";
import type { ProgramEnrolment } from "./ProgramEnrolment";

export type ProgramQueryLoaderProps = {
  query: string;
  /** Gets the latest start first. */
  onResults: (entries: ProgramEnrolment[], pageInfo: ProgramQueryPage["pageInfo"]) => void;
  onError?: () => void;
};

/** Hands over the enrolments that a query selects. */
export default function ProgramQueryLoader({ query, onResults, onError }: ProgramQueryLoaderProps) {
  useHandOver(
    () => (query ? programQuery(query) : undefined),
    [query],
    ({ data }) =>
      onResults(latestFirst(data?.programQuery?.entries ?? []), data?.programQuery?.pageInfo ?? null),
    onError,
  );
  return null;
}

function latestFirst(entries: readonly ProgramEnrolment[]): ProgramEnrolment[] {
  return [...entries].sort((a, b) => (b.startDate ?? "").localeCompare(a.startDate ?? ""));
}
