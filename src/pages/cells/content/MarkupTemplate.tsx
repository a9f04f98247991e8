import { useAppContext } from "../../../core/server/useSession";
import { TemplateRenderer } from "../../../expressions/templates/TemplateRenderer";
import { usePage } from "../../host/usePage";
import type { CellProps } from "../CellProps";
import CellTitle from "../CellTitle";

type TemplateSettings = { lines?: { text?: string }[] };

/** Sentences that speak of what was entered on the page. */
export default function MarkupTemplate({ cell }: CellProps<TemplateSettings>) {
  const { userId } = useAppContext();
  const texts = usePage(({ shared }) =>
    (cell.lines ?? []).map(({ text }) => TemplateRenderer.run(text, { id: userId }, shared)),
  );
  return (
    <>
      <CellTitle cell={cell} />
      {texts.map((text, index) => text && <div key={index}>{text}</div>)}
    </>
  );
}
