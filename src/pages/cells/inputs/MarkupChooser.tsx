import { Button } from "@mui/material";
import { useContext, useEffect, useMemo, useRef, useState } from "react";
import { machineFormat } from "../../../core/support/dates/dates";
import { isMissing } from "../../../core/support/documents/isMissing";
import { useStableCallback } from "../../../core/support/state/useStableCallback";
import { LocalStore } from "../../../core/support/storage/LocalStore";
import { RuleEngine } from "../../../expressions/conditions/RuleEngine";
import { say } from "../../../locales/say";
import { useFollowedState } from "../../../ui/forms/useFollowedState";
import FaIcon from "../../../ui/icons/FaIcon";
import ActionSheet from "../../../ui/menus/ActionSheet";
import { PageContext, usePage } from "../../host/usePage";
import type { CellProps } from "../CellProps";

type ChooserOption = { title?: string; value?: string };

type ChooserSettings = {
  chooser?: ChooserOption[];
  /** The shared value that gets the choice. */
  name?: string;
  /** Keeps the choice on the device, for this org. */
  storageKey?: string;
};

const storagePrefix = "MarkupChooser:";

/** Where no choice has a value, their titles are meant. Beside others, one without a value is a request or a heading. */
function withValues(choices?: ChooserOption[]): ChooserOption[] | undefined {
  const haveValues = choices?.some(({ value }) => !isMissing(value));
  return haveValues ? choices : choices?.map(({ title }) => ({ title, value: title }));
}

/** Picks one of several values for the page's other cells. */
export default function MarkupChooser({ cell, date, updateShared }: CellProps<ChooserSettings>) {
  const { name, storageKey, condition } = cell;
  const chooser = useMemo(() => withValues(cell.chooser), [cell]);
  const day = date && machineFormat(date);
  const isShown = useMemo(
    () => Boolean(day && chooser && name) && RuleEngine.run(condition, { date: day }),
    [day, chooser, name, condition],
  );
  const page = useContext(PageContext);
  const placeOf = (value: unknown) => chooser?.findIndex((option) => option.value === value) ?? -1;
  const remembered = () => {
    const value = storageKey && LocalStore.Instance.getOrgItem(storagePrefix + storageKey);
    return value ? Math.max(placeOf(value), 0) : 0;
  };
  const value = usePage(({ shared }) => (name ? shared[name] : undefined));
  // Another window can have chosen in the same form.
  const [index, setIndex] = useFollowedState<unknown, number>(value, (next, former = remembered()) => {
    const place = isMissing(next) ? -1 : placeOf(next);
    return place < 0 || chooser?.[former]?.value === next ? former : place;
  });

  const hasBegun = useRef(false);
  const start = useStableCallback(() => {
    if (!name) return;
    // Whoever goes back in a form finds their choice. On another day, an entry keeps its own, and so does a begun form.
    const own = page.givenValue(name);
    const isAnew = hasBegun.current && !(page.draft && page.state.begunFor);
    const given = isAnew ? own : page.state.shared[name];
    hasBegun.current = true;
    const isKept = !isMissing(given) && (given === own || placeOf(given) >= 0);
    const first = isKept ? placeOf(given) : remembered();
    setIndex(first);
    if (!isKept && chooser?.[first]) updateShared(name, chooser[first].value);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each day begins with what was chosen last
  useEffect(() => {
    if (isShown) start();
  }, [isShown, day, start]);

  if (!isShown || !chooser) return null;
  return (
    <ChooserMenu
      ls={chooser}
      index={index}
      label={chooser[index]?.title || say("views.choose", "Choose")}
      onSelect={(next, { value }) => {
        if (isMissing(value) || !name) return;
        updateShared(name, value);
        page.begin();
        setIndex(next);
        if (storageKey) LocalStore.Instance.setOrgItem(storagePrefix + storageKey, value);
      }}
    />
  );
}

type ChooserMenuProps = {
  ls: readonly ChooserOption[];
  label: string;
  index: number;
  onSelect: (index: number, option: ChooserOption) => void;
};

function ChooserMenu({ ls, label, index, onSelect }: ChooserMenuProps) {
  const [isOpen, setOpen] = useState(false);
  return (
    <>
      <Button
        aria-haspopup="dialog"
        startIcon={<FaIcon icon="far fa-angle-down" />}
        onClick={() => setOpen(true)}
      >
        {label}
      </Button>
      <ActionSheet
        show={isOpen}
        close={() => setOpen(false)}
        selectedId={index}
        opts={{
          buttons: ls.map((option, place) => ({
            id: place,
            label: option.title,
            fn: () => onSelect(place, option),
          })),
        }}
      />
    </>
  );
}
