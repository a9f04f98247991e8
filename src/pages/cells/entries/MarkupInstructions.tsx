import { useSession } from "../../../core/server/useSession";
import { asText } from "../../../expressions/templates/asText";
import UserAvatar from "../../../ui/avatars/UserAvatar";
import { IconColorTable } from "../../../ui/icons/IconColorTable";
import RichTextView from "../../../ui/text/RichTextView";
import { usePage } from "../../host/usePage";
import type { CellProps } from "../CellProps";
import WhenAnswered from "../series/WhenAnswered";
import { type FallbackSettings, instructionText } from "./instructionText";
import { newestOf } from "./newestOf";
import "./entries.css";

type InstructionsSettings = {
  connect?: { source?: string };
  marker?: FallbackSettings & {
    /** The tracker with which coaches write instructions, and the value that holds them. */
    prescription?: string;
    data?: string;
    /** Whose face stands beside a text that nobody wrote. */
    author?: string;
    color?: string;
  };
};

/** What the member's coach wrote for them, or what their program says for the day. */
export default function MarkupInstructions({ cell, date }: CellProps<InstructionsSettings>) {
  const session = useSession();
  const { connect, marker } = cell;
  const written = usePage(({ data }) =>
    newestOf(
      data[connect?.source ?? ""]?.ls?.filter(
        ({ trackerId }) => trackerId && trackerId === marker?.prescription,
      ) ?? [],
    ),
  );
  const isKnown = usePage(({ missing }) => !missing[connect?.source ?? ""]);
  if (!connect || !marker || !date) return null;
  if (!isKnown) return <WhenAnswered connect={[connect]} skeleton={null} />;
  const text = written
    ? asText(written.values?.[marker.data ?? ""])
    : instructionText(session.getPrograms(), marker, date);
  if (!text) return null;

  const { color = "orange" } = marker;
  const author = written ? (written.authorId ?? written.userId) : marker.author;
  return (
    <section className="cell-card instructions-cell">
      {author && <UserAvatar id={author} size={96} />}
      <div>
        <h2 style={{ color: IconColorTable.colorHex(color) ?? color }}>{cell.title || "Lorem"}</h2>
        <RichTextView text={text} tag="div" linkify />
        {written?.authorName && <p className="instructions-cell-author text-muted">{written.authorName}</p>}
      </div>
    </section>
  );
}
