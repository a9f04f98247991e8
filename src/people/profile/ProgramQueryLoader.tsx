import type { ReactNode } from "react";
import { programQuery } from "../../core/programs/programQuery";
import { useLatest } from "../../core/support/state/useLatest";
import WhenLoaded from "../../ui/loading/WhenLoaded";
import type { ProgramEnrolment } from "./ProgramEnrolment";

type ProgramQueryLoaderProps = {
  query: string;
  children: (enrolments: readonly ProgramEnrolment[]) => ReactNode;
};

/** Draws the enrolments that a query selects, the latest start first. */
export default function ProgramQueryLoader({ query, children }: ProgramQueryLoaderProps) {
  const enrolments = useLatest(() => loadEnrolments(query), [query], { keep: true });
  return <WhenLoaded of={enrolments}>{children}</WhenLoaded>;
}

async function loadEnrolments(query: string): Promise<ProgramEnrolment[]> {
  const { data } = await programQuery(query);
  const entries = data?.programQuery?.entries ?? [];
  return [...entries].sort((a, b) => (b.startDate ?? "").localeCompare(a.startDate ?? ""));
}
