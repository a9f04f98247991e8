/*
 * Draws nested data as lists that open and close, one entry for each key. Members and Member call
 * each other, a level deeper each time, until a value holds no others. The path of keys grows on
 * the way down, and the two render functions are handed along unchanged.
 */
import type { ReactNode } from "react";
import { FormattedMessage } from "react-intl";
import "./jsonTree.css";

type Keys = readonly string[];

type JsonTreeProps = {
  data: unknown;
  /** Shown in place of the key at the end of `path`. */
  renderLabel?: (path: Keys, value: unknown) => ReactNode;
  /** Writes a value that holds no others; as JSON where it isn't given. */
  renderValue?: (value: unknown) => ReactNode;
};

/** A JSON document as a tree of its keys. All is open at first. */
export default function JsonTree(props: JsonTreeProps) {
  return (
    <div className="json-tree">
      <Members {...props} path={[]} />
    </div>
  );
}

/**
 * For { a: { b: 1 } } the inner entry gets the path ["a", "b"] and by default the label "b". Null
 * as the whole document gives an empty list.
 */
function Members({ data, path, ...renderers }: JsonTreeProps & { path: Keys }) {
  return (
    <ul>
      {Object.entries(data ?? {}).map(([key, value]) => (
        <li key={key}>
          <Member {...renderers} data={value} path={[...path, key]} />
        </li>
      ))}
    </ul>
  );
}

function Member(props: JsonTreeProps & { path: Keys }) {
  const { data, path, renderLabel = (keys: Keys) => keys.at(-1), renderValue = asJson } = props;
  const label = <span className="json-label">{renderLabel(path, data)}</span>;
  // An empty object or array counts as a container as well: it opens on an empty list and shows a
  // count of 0.
  if (!isContainer(data)) {
    return (
      <>
        {label} <span className={`json-${data === null ? "null" : typeof data}`}>{renderValue(data)}</span>
      </>
    );
  }
  return (
    <details open>
      <summary>
        {label} <small>{countOf(data)}</small>
      </summary>
      <Members {...props} />
    </details>
  );
}

export const isContainer = (value: unknown): value is object => typeof value === "object" && value !== null;

function countOf(value: object): ReactNode {
  // For an array these are its indices, so the count matches the entries listed.
  const count = Object.keys(value).length;
  return Array.isArray(value) ? (
    <FormattedMessage
      id="json.items"
      defaultMessage="{count, plural, one {# item} other {# items}}"
      values={{ count }}
    />
  ) : (
    <FormattedMessage
      id="json.keys"
      defaultMessage="{count, plural, one {# key} other {# keys}}"
      values={{ count }}
    />
  );
}

/**
 * JSON.stringify returns undefined for undefined or a function, which becomes empty text here.
 */
const asJson = (value: unknown): string => JSON.stringify(value) ?? "";
