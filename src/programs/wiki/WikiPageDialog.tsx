import { say } from "../../locales/say";
import ResponsiveDialog from "../../ui/dialogs/ResponsiveDialog";
import WikiPageView from "./WikiPageView";

type WikiPageDialogProps = { id: string; title?: string; open: boolean; close: () => void };

/** A page of the wiki over the current screen. The dialog scrolls, and on the web is no higher than the text. */
export default function WikiPageDialog({ id, title, open, close }: WikiPageDialogProps) {
  return (
    <ResponsiveDialog open={open} close={close} title={title} label={say("wiki.title", "Wiki")}>
      <WikiPageView id={id} scroll={false} className="m-3" />
    </ResponsiveDialog>
  );
}
