import { useHandOver } from "../../core/support/useHandOver";
import { memberPrograms, type ProgramEnrolment, type ProgramPageInfo } from "./memberPrograms";

export type ProgramQueryLoaderProps = {
  query: string;
  /** Gets the latest start first. */
  onResults: (entries: ProgramEnrolment[], pageInfo: ProgramPageInfo) => void;
  onError?: () => void;
};

/** Hands over the enrolments that a query selects. */
export default function ProgramQueryLoader({ query, onResults, onError }: ProgramQueryLoaderProps) {
  useHandOver(
    () => (query ? memberPrograms.enrolments(query) : undefined),
    [query],
    (page) => onResults(latestFirst(page?.entries ?? []), page?.pageInfo ?? null),
    onError,
  );
  return null;
}

function latestFirst(entries: readonly ProgramEnrolment[]): ProgramEnrolment[] {
  return [...entries].sort((a, b) => (b.startDate ?? "").localeCompare(a.startDate ?? ""));
}
