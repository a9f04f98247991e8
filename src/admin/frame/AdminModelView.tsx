import { Suspense, useRef } from "react";
import { FormattedMessage } from "react-intl";
import type { AdminDataService } from "../../core/server/AdminDataService";
import { useFirstField } from "../../ui/focus/useFirstField";
import { useNextFocus } from "../../ui/focus/useNextFocus";
import { whenSettled } from "../../ui/forms/whenSettled";
import TabBar from "../../ui/layout/TabBar";
import Empty from "../../ui/loading/Empty";
import ListSkeleton from "../../ui/loading/ListSkeleton";
import LoadFailed from "../../ui/loading/LoadFailed";
import PartBoundary from "../../ui/loading/PartBoundary";
import BackToList from "./BackToList";
import type { EntityPage } from "./EntityPage";
import { countNodes, type TreeNode } from "./entityTree";
import LocationBreadcrumb from "./LocationBreadcrumb";
import SaveBar from "./SaveBar";
import SavedStatus from "./SavedStatus";
import { offeredTabs } from "./tabKinds";
import { useUnsavedWork } from "./unsavedWork";
import { useDoubt } from "./useDoubt";
import { useSaveKey } from "./useSaveKey";
import type { SelectedRecord } from "./useSelectedRecord";

type Props = SelectedRecord & {
  page: EntityPage;
  model: AdminDataService;
  /** Of the selected record, also while it loads. */
  name?: string;
  /** It has just been made, and wants its name. */
  isNew?: boolean;
  tab?: string;
  onTab: (tab: string) => void;
  /** Leads back to the list, where there is no room for both. Missing where there is none. */
  onClose?: () => void;
  /** The way to it in the tree of its list, from the root. */
  location?: readonly TreeNode[];
  /** Missing where the record can't be deleted. */
  destroy?: () => Promise<void>;
};

const never = async () => {};

/** The right side of a page: the selected record in its tabs. */
export default function AdminModelView(props: Props) {
  const { page, model, record, name, state, retry, onTab, onClose, location = [], destroy = never } = props;
  const { tabs: opts = {}, fields } = page;
  const [draft, doubt] = useDoubt(props.draft, page.doubt);
  const offered = offeredTabs(page, model);
  const tab = props.tab && offered[props.tab] ? props.tab : "display";
  const { Part, label } = offered[tab]!;
  const tabBox = useRef<HTMLDivElement>(null);
  useFirstField(tabBox, Boolean(props.isNew && record));
  useUnsavedWork(draft?.isChanged ? { ...draft, name } : undefined);

  const focusNext = useNextFocus();
  const close = () => {
    onClose?.();
    focusNext(() => document.querySelector<HTMLElement>('.model-list [data-row] [tabindex="0"]'));
  };

  useSaveKey(
    whenSettled(() => {
      if (draft && model.updateString) draft.save();
    }),
  );

  return (
    <section className="model-view" aria-label={name} data-state={state}>
      {doubt}
      <header>
        {draft && <SavedStatus key={draft.record.id} draft={draft} />}
        {onClose && <BackToList onClick={close} />}
        <div className="model-title">
          {location.length > 1 && <LocationBreadcrumb location={location.slice(0, -1)} />}
          <h2>
            <bdi>{name}</bdi>
          </h2>
        </div>
        {draft && model.updateString && <SaveBar draft={draft} />}
      </header>
      {state !== "none" && (
        <TabBar
          tabs={Object.entries(offered).map(([kind, { label: id, text }]) => ({
            value: kind,
            id,
            text,
            className: kind === "delete" ? "delete-tab" : undefined,
          }))}
          value={tab}
          onChange={onTab}
        />
      )}
      {/* Each tab begins at its top, however far down the one before was read. */}
      <div key={tab} ref={tabBox} className="model-tab" role="tabpanel">
        {state === "none" && (
          <Empty
            icon="fal fa-hand-pointer"
            title={
              <FormattedMessage id="admin.choose-left" defaultMessage="Choose object from left to display" />
            }
          />
        )}
        {state === "gone" && (
          <Empty
            icon="fal fa-ghost"
            title={<FormattedMessage id="console.gone" defaultMessage="Somebody else has deleted this." />}
          />
        )}
        {state === "failed" && <LoadFailed onRetry={retry} />}
        {state === "loading" && <ListSkeleton shape="line" rows={8} />}
        {record && draft && Part && (
          <PartBoundary key={record.view.id} name={label}>
            <Suspense fallback={<ListSkeleton shape="line" rows={8} />}>
              <Part
                model={model}
                view={record.view}
                draft={draft}
                isNew={props.isNew}
                format={fields}
                opts={opts}
                below={countNodes(location.at(-1)?.children ?? [])}
                destroy={destroy}
              />
            </Suspense>
          </PartBoundary>
        )}
      </div>
    </section>
  );
}
