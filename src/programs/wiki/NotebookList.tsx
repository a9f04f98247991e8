/*
 * Renders wiki pages as links sorted by name, whatever order they come in. The sort works on a
 * copy, since the caller's array is readonly. The reader's options go into each link, so they last
 * from page to page.
 */
import { useRef } from "react";
import { Link } from "react-router";
import { compareNames } from "../../core/support/texts/texts";
import { useLeftLink } from "../../ui/focus/useLeftLink";
import type { WikiPageEntry } from "./WikiPageRecord";
import { wikiPath } from "./wikiPath";
import "./wiki.css";

type NotebookListProps = {
  pages: readonly WikiPageEntry[];
  /** The key of the reader's navigation options. */
  opts?: string;
};

/** Wiki pages to choose from, by name. */
export default function NotebookList({ pages, opts }: NotebookListProps) {
  const list = useRef<HTMLUListElement>(null);
  useLeftLink(list);
  const byName = [...pages].sort((a, b) => compareNames(sortName(a), sortName(b)));
  return (
    <ul ref={list} className="notebook-list">
      {byName.map(({ id, name }) => (
        <li key={id}>
          <Link to={wikiPath(id, opts)}>
            <bdi>{name || "---"}</bdi>
          </Link>
        </li>
      ))}
    </ul>
  );
}

/**
 * A page without a name sorts as empty text, ahead of the others, though it shows as dashes.
 */
const sortName = ({ name }: WikiPageEntry) => (name ?? "").toLowerCase();
