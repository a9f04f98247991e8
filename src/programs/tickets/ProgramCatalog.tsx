import { useMemo, useState } from "react";
import { FormattedMessage } from "react-intl";
import { useLatest } from "../../core/support/state/useLatest";
import BackCloseButton from "../../ui/buttons/BackCloseButton";
import { classNames } from "../../ui/layout/classNames";
import ActivityBar from "../../ui/loading/ActivityBar";
import Empty from "../../ui/loading/Empty";
import ListSkeleton from "../../ui/loading/ListSkeleton";
import LoadFailed from "../../ui/loading/LoadFailed";
import InlineMarkdownText from "../../ui/text/InlineMarkdownText";
import { type EligibleProgram, ProgramService } from "../services/ProgramService";
import type { UpcomingRun } from "../services/ProgramTicketUserService";
import { useProgramList } from "../services/useProgramList";
import { type CatalogRule, catalogRule } from "./catalogRule";
import ProgramKindHeader from "./ProgramKindHeader";
import ProgramStartDatePicker from "./ProgramStartDatePicker";
import "./tickets.css";

type ProgramCatalogProps = { userId: string; onBack?: () => void; className?: string };

/** The kinds of programs that the member may see and join. */
export default function ProgramCatalog({ userId, onBack, className }: ProgramCatalogProps) {
  const programs = useProgramList(userId);
  const [isJoining, setJoining] = useState(false);
  const [joined, setJoined] = useState<readonly UpcomingRun[]>([]);
  const kinds = useLatest(() => ProgramService.Instance.eligiblePrograms(), [userId]);
  // Many kinds are offered only to those who are in no program: whoever joins one still sees that they are enrolled.
  const offers = useMemo(() => kinds.data && offersOf(kinds.data, userId), [kinds.data, userId]);
  const error = kinds.error ?? programs.error;
  return (
    <section className={classNames("program-panel", className)}>
      <BackCloseButton onBack={onBack} />
      <h1>
        <FormattedMessage id="header.catalog" defaultMessage="Catalog" />
      </h1>
      {(!offers || !programs.data) &&
        (error ? (
          <LoadFailed
            error={error}
            onRetry={() => {
              kinds.retry();
              programs.retry();
            }}
          />
        ) : (
          <ListSkeleton shape="card" rows={3} />
        ))}
      {offers && programs.data && (
        <>
          <ActivityBar active={programs.loading} />
          {offers.length === 0 && (
            <Empty
              icon="graduation-cap"
              title={
                <FormattedMessage
                  id="catalog.empty"
                  defaultMessage="There is no program to join at the moment"
                />
              }
            />
          )}
          {offers.map(({ kind, rule }) => (
            <div key={kind.id} className="program-box">
              <ProgramKindHeader name={kind.name} handle={kind.handle} duration={kind.duration} />
              {kind.description && (
                <p className="text-muted">
                  <bdi>{kind.description}</bdi>
                </p>
              )}
              {(rule.join || rule.dates) && (
                <ProgramStartDatePicker
                  programKindId={kind.id!}
                  active={[...(programs.data ?? []), ...joined]}
                  working={isJoining || programs.loading}
                  onJoining={setJoining}
                  onJoined={(run) => setJoined([...joined, run])}
                  allowJoin={rule.join === true}
                  noUpcoming={rule.noUpcoming}
                  reload={programs.retry}
                />
              )}
              {rule.text && <InlineMarkdownText tag="small" text={rule.text} />}
            </div>
          ))}
        </>
      )}
    </section>
  );
}

const offersOf = (kinds: readonly EligibleProgram[], userId: string) =>
  kinds
    .map((kind) => ({ kind, rule: catalogRule(kind.catalogRules, userId) }))
    .filter((offer): offer is { kind: EligibleProgram; rule: CatalogRule } => offer.rule !== undefined)
    .sort((a, b) => (a.kind.priority ?? 0) - (b.kind.priority ?? 0));
