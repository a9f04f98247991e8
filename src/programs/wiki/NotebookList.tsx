import { Link } from "react-router";
import { useAppContext } from "../../core/server/useSession";
import type { WikiPageEntry } from "./WikiPageRecord";
import "./wiki.css";

export type NotebookListProps = {
  pages: readonly WikiPageEntry[];
  /** The key of the reader's navigation options. */
  opts?: string;
};

/** Stands in an address that brings no options. */
const noOptions = "~";

/** Wiki pages to choose from, by name. */
export default function NotebookList({ pages, opts = noOptions }: NotebookListProps) {
  const { orgId } = useAppContext();
  const byName = [...pages].sort((a, b) => sortName(a).localeCompare(sortName(b)));
  return (
    <ul className="notebook-list">
      {byName.map(({ id, name }) => (
        <li key={id}>
          <Link to={`/${orgId}/wiki/${id}/${opts}`} dir="auto">
            {name || "---"}
          </Link>
        </li>
      ))}
    </ul>
  );
}

const sortName = ({ name }: WikiPageEntry) => (name ?? "").toLowerCase();
