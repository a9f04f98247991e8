/*
 * Draws the switch for the device and a row of buttons from one list. A button either selects a
 * part of the document for its dialog, changes the document with a function from canvasChanges, or
 * calls back to the owner, as for a new page. Settings and new rows belong to the page that is
 * shown, or to the document itself where it has no pages.
 */
import { Button } from "@mui/material";
import { flushSync } from "react-dom";
import { FormattedMessage } from "react-intl";
import type { TextId } from "../../locales/TextId";
import FaIcon from "../../ui/icons/FaIcon";
import DeviceModeSwitcher, { type DeviceMode } from "../../ui/layout/DeviceModeSwitcher";
import BuilderHelpButton from "../builder/BuilderHelpButton";
import type { CanvasActions } from "./canvasActions";
import { addDataSource, addRow, pagesOf, rowsPath } from "./canvasChanges";

type Props = CanvasActions & {
  document: object;
  mode: DeviceMode;
  page: number;
  onMode: (mode: DeviceMode) => void;
  onAddPage: () => void;
  onProperties: () => void;
};

/** Chooses the device whose widths are shown, and changes what isn't a cell. */
export default function CanvasToolbar(props: Props) {
  const { document, mode, page, onMode, onChange, onSelect, onAddPage, onProperties } = props;
  const pages = pagesOf(document);
  // On the second page this is pages[1].config.
  const settings = pages ? `pages[${page}].config` : "config";
  // False just for an empty list of pages, where there is nothing that could take a row or
  // settings. A document without such a list holds its rows itself and counts as a page.
  const hasPage = !pages || pages.length > 0;
  /** On a long page it would be out of sight, and people would add another one. */
  const add = (make: (document: object) => object, added: string) => {
    // The new element has to be in the DOM before the next line looks for it. Without flushSync
    // React would draw after the click handler, and the query would find the former last element
    // or none.
    flushSync(() => onChange(make));
    // The document in the props hides the global one, hence the way through window.
    window.document.querySelector(added)?.scrollIntoView({ block: "nearest" });
  };
  // Icon and text make the key together, as each of them alone occurs more than once.
  const buttons: { icon: string; text: TextId; act: () => void; disabled?: boolean }[] = [
    {
      icon: "fal fa-window",
      text: "admin.module.page",
      act: () => onSelect({ path: "page", schema: "page" }),
    },
    {
      icon: "fal fa-cog",
      text: "admin.module.settings",
      act: () => onSelect({ path: settings, schema: "settings" }),
      disabled: !hasPage,
    },
    {
      icon: "fal fa-plus",
      text: "admin.module.row",
      // The path is worked out from the document that the change gets, so it fits even if pages
      // came or went since the last drawing.
      act: () => add((before) => addRow(before, rowsPath(before, page)), ".canvas-row:last-child"),
      disabled: !hasPage,
    },
    { icon: "fal fa-plus", text: "admin.module.page", act: onAddPage },
    {
      icon: "fal fa-plus",
      text: "admin.form.connect.source",
      act: () => add(addDataSource, ".canvas-sources tr:last-child"),
    },
    { icon: "fal fa-list-ul", text: "admin.module.properties", act: onProperties },
  ];
  return (
    <header className="canvas-toolbar">
      <DeviceModeSwitcher mode={mode} onChange={onMode} />
      <span className="canvas-mode">{mode}</span>
      {buttons.map(({ icon, text, act, disabled }) => (
        <Button
          key={`${icon} ${text}`}
          size="small"
          variant="outlined"
          color="inherit"
          disabled={disabled}
          startIcon={<FaIcon icon={icon} />}
          onClick={act}
        >
          <FormattedMessage id={text} />
        </Button>
      ))}
      <BuilderHelpButton />
    </header>
  );
}
