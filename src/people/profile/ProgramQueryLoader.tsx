import { useEffect } from "react";
import { useStableCallback } from "../../ui/forms/useStableCallback";
import { memberPrograms, type ProgramEnrolment, type ProgramPageInfo } from "./memberPrograms";

export type ProgramQueryLoaderProps = {
  query: string;
  /** Gets the latest start first. */
  onResults: (entries: ProgramEnrolment[], pageInfo: ProgramPageInfo) => void;
  onError?: () => void;
};

/** Hands over the enrolments that a query selects. */
export default function ProgramQueryLoader({ query, ...props }: ProgramQueryLoaderProps) {
  const onResults = useStableCallback(props.onResults);
  const onError = useStableCallback(props.onError);

  useEffect(() => {
    if (!query) return;
    let isCurrent = true;
    memberPrograms.enrolments(query).then(
      (page) => isCurrent && onResults(latestFirst(page?.entries ?? []), page?.pageInfo ?? null),
      () => isCurrent && onError(),
    );
    return () => {
      isCurrent = false;
    };
  }, [query, onResults, onError]);

  return null;
}

function latestFirst(entries: readonly ProgramEnrolment[]): ProgramEnrolment[] {
  return [...entries].sort((a, b) => (b.startDate ?? "").localeCompare(a.startDate ?? ""));
}
