import { Accordion, AccordionDetails, AccordionSummary, Button } from "@mui/material";
import { useEffect, useState } from "react";
import { FormattedMessage } from "react-intl";
import { useStableCallback } from "../../../core/support/state/useStableCallback";
import CaptureField from "../../../dispatch/capture/CaptureField";
import { TemplateRenderer } from "../../../expressions/templates/TemplateRenderer";
import ConfirmDeleteButton from "../../../ui/forms/ConfirmDeleteButton";
import FaIcon from "../../../ui/icons/FaIcon";
import ActionSheet from "../../../ui/menus/ActionSheet";
import { usePage } from "../../host/usePage";
import type { CellProps } from "../CellProps";
import {
  fieldKey,
  type GenerateEntry,
  type GenerateSettings,
  headingValues,
  groupsKey as key,
  makeGroup,
} from "./generateGroups";
import { sharedValue } from "./sharedValue";

const none: GenerateEntry[] = [];

/** Lets the member add groups of fields, as one for each exercise of a day. */
export default function MarkupGenerate({ cell, updateShared }: CellProps<{ generate?: GenerateSettings }>) {
  const settings = cell.generate ?? {};
  const groups = usePage(({ shared }) => (shared[key] as GenerateEntry[] | undefined) ?? none);
  const isNew = usePage(({ shared }) => shared[key] === undefined);
  const formId = usePage((page) => page.formId);
  // What the fields of added groups begin with goes with them, once the form is saved.
  const isChosen = usePage(({ entered }) => entered.has(key));
  const [isAdding, setAdding] = useState(false);

  const enter = (name: string, value: unknown) => updateShared(name, value, true);
  const withNew = (metrics: readonly string[]) => {
    const next = [...groups];
    for (const metric of metrics) {
      const group = makeGroup(metric, settings, next);
      if (group) next.push(group);
    }
    return next;
  };
  const begin = useStableCallback(() => {
    if (settings.seed) updateShared(key, withNew(settings.seed));
  });
  // A form that is opened again has its groups already.
  useEffect(() => {
    if (isNew) begin();
  }, [isNew, begin]);

  const remove = (group: GenerateEntry) => {
    enter(
      key,
      groups.filter((other) => other !== group),
    );
    for (const field of group.template) enter(fieldKey(group, field), undefined);
  };
  return (
    <>
      {groups.map((group) => (
        <GenerateGroup
          key={`${formId} ${group.field} ${group.api}`}
          ls={group}
          onChange={enter}
          onStart={isChosen ? enter : updateShared}
          onRemove={() => remove(group)}
        />
      ))}
      <Button variant="outlined" sx={{ mt: 1 }} onClick={() => setAdding(true)}>
        <FormattedMessage id="button.add" defaultMessage="Add" />
      </Button>
      <ActionSheet
        show={isAdding}
        close={() => setAdding(false)}
        opts={{
          title: settings.popup?.title,
          buttons: (settings.popup?.$data?.source ?? []).map(({ value = "", display }) => ({
            id: value,
            label: display ?? value,
            fn: () => enter(key, withNew([value])),
          })),
        }}
      />
    </>
  );
}

type GenerateGroupProps = {
  ls: GenerateEntry;
  onChange: (name: string, value: unknown) => void;
  onStart: (name: string, value: unknown) => void;
  onRemove: () => void;
};

function GenerateGroup({ ls: group, onChange, onStart, onRemove }: GenerateGroupProps) {
  const shared = usePage(({ shared }) => shared);
  const heading = group.tmpl && TemplateRenderer.run(group.tmpl, undefined, headingValues(group, shared));
  return (
    <Accordion variant="outlined" disableGutters defaultExpanded>
      <AccordionSummary expandIcon={<FaIcon icon="far fa-angle-down" />}>
        {heading || group.title}
      </AccordionSummary>
      <AccordionDetails>
        {group.template.map((field) => {
          const name = fieldKey(group, field);
          return (
            <CaptureField
              key={name}
              api={name}
              component={field}
              value={sharedValue(shared, name)}
              document={shared}
              onChange={onChange}
              onStart={onStart}
            />
          );
        })}
        <ConfirmDeleteButton variant="button" onDelete={onRemove} />
      </AccordionDetails>
    </Accordion>
  );
}
